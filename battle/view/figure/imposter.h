// Imposters: figures that are played from sheets of finished pictures, which saves energy in a series of battles.
//
//     imposter material=$mat_figure
//              + l_anim_tex_datas=[{atype=idle texture=$tex_idle scale=0.125,0.125 row=4 column=8 frameHeight=256
//              frameWidth=256}]
#pragma once

#include <vector>

#include "battle/view/figure/anim_type.h"
#include "platform/draw/material.h"
#include "platform/scene/component.h"

class Camera;

// The sheets of one figure. The asset is named "imp_" and the figure's name.
class SoImposterData : public Asset {
public:
    // The sheet of one motion. Its frames stand in the top left corner, and count as on a sheet of 2048 pixels.
    struct AnimationTextureData {
        RECORD(AnimationTextureData);

        ANIM_TYPE FIELD(atype);
        AssetRef<Texture> FIELD(texture);
        // The share of the sheet that one frame takes.
        Vec2 FIELD(scale);
        int FIELD(row);
        int FIELD(column);
        int FIELD(frameHeight);
        int FIELD(frameWidth);
    };

    ASSET(SoImposterData, Asset, "imposter");
    AUTHORED(SoImposterData);

    // The sheet of a motion, or null.
    const AnimationTextureData* Find(ANIM_TYPE atype) const;

    std::vector<AnimationTextureData> FIELD(m_l_anim_tex_datas);
    AssetRef<Material> FIELD(m_material);

private:
    void Read(std::string bytes, const Links& links) override;
};

// Shows the frames of a sheet on its node's renderer, row by row from the top. It keeps its pace at any time scale.
class CharSpriteAnimation : public Component {
public:
    COMPONENT(CharSpriteAnimation, Component);

    // Takes the renderer's own material.
    void Open();
    // Changes to a sheet, and starts from its first frame.
    void Show(const SoImposterData::AnimationTextureData& sheet);
    void ResetVariables(int row, int column, int frame_height, int frame_width, Vec2 scale);
    void ResetToBeginning();
    void Play() { mActive = true; }
    void Pause() { mActive = false; }
    bool isPlaying() const { return mActive; }

    int frames() const { return m_rows * m_columns; }
    AssetRef<Material> material() const { return m_material; }

    int FIELD_DEFAULT(mFPS, 30);
    // Without this it stops on the last frame.
    bool FIELD_DEFAULT(mLoop, true);

private:
    void OnStart() override { Open(); }
    void OnFrame() override;
    void ShowFrame() const;

    int FIELD(m_frame_width);
    int FIELD(m_frame_height);
    int FIELD_DEFAULT(m_rows, 8);
    int FIELD_DEFAULT(m_columns, 8);
    AssetRef<Material> m_material;
    int frameIndex = 0;
    // The seconds since the frame came.
    float mDelta = 0;
    bool mActive = true;
};

// Turns its node like a camera, after all else has moved.
class CameraFacingBillboard : public Component {
public:
    COMPONENT(CameraFacingBillboard, Component);

    NESTED_ENUM(Axis, up, down, left, right, forward, back);

    static Vec3 GetAxis(Axis refAxis);
    void UpdateTargetCamera(Camera* target_cam);

    // The camera's axes along which the node's y and z axes point. Looking back, its picture is mirrored.
    Axis FIELD_DEFAULT(axis, Axis::up);
    Axis FIELD_DEFAULT(forward_axis, Axis::forward);

private:
    void OnWake() override;
    void OnLateFrame() override;

    // At first the one that draws its layer.
    Ref<Camera> FIELD(referenceCamera);
};
