// The colour and the look of one figure.
#pragma once

#include <vector>

#include "platform/draw/material.h"
#include "platform/tween/tween.h"

class CharPrfData;

// Gives all pieces of a figure one material of their own, and the face a second, and changes both together. Statuses
// and death only lend these their look, so that the pieces keep their textures and a tint under way is never lost.
class FigureLook {
public:
    void Open(const CharPrfData& figure);
    // Stops all changes, and puts everything back as it was at Open.
    void Close();

    // Takes the look and the tint of another material, or for none its own again.
    void Wear(const Material* lender) const;
    // Lets the dissolving look eat a share of the figure.
    void SetDissolved(float share) const;
    void SetQueue(int queue) const;
    void SetColor(Color color) const;
    void TweenColor(Color to, float seconds, Ease ease) const;
    void StopTweens() const;
    Color OwnColor() const;

private:
    struct Skin {
        AssetRef<Material> material;
        // A copy of how it was at Open.
        AssetRef<Material> own;
    };

    void Add(AssetRef<Material> material);

    // The body's, and perhaps the face's.
    std::vector<Skin> m_skins;
};
