// Faces that change with a motion.
#pragma once

#include "platform/draw/material.h"
#include "platform/scene/component.h"

// Shows one face of the sheet that its node's renderer has for a texture. Faces take 512 pixels each way and stand in
// blocks of four: a sheet of 1024 holds one block, a sheet of 2048 four. Both are read row by row from the top left.
class SetCharFaceByIndex : public Component {
public:
    COMPONENT(SetCharFaceByIndex, Component);

    // Goes back to the first face. Without a sheet it logs, and switches itself off.
    void Open();
    // Shows the face of the index now.
    void ChangeFace() const;

    // Clips write it.
    int FIELD(m_n_index);

private:
    void OnStart() override;
    void OnLateFrame() override;

    AssetRef<Material> m_mat;
    // The sheet's width in pixels.
    int m_n_size = 0;
};
