// The root of an interface.
#pragma once

#include "platform/draw/camera.h"
#include "platform/scene/component.h"

// Scales its node so that all below it is measured in units. Its camera shows 2 world units from bottom to top, so the
// scale is 2 divided by the visible height in units.
class Root : public Component {
public:
    COMPONENT(Root, Component);

    int ManualWidth() const { return m_width; }
    int ManualHeight() const { return m_height; }
    void SetManualSize(int width, int height);
    bool FitsWidth() const { return m_fit_width; }
    // With both on the whole manual area is visible. With the width alone it fills the viewport from side to side;
    // else the manual height fills it.
    void SetFit(bool width, bool height);

    // How many units the camera shows from bottom to top.
    float VisibleHeight() const;
    // The first camera among its children, or else the one that draws its layer.
    Ref<Camera> GetCamera() const;

private:
    void OnCreate() override { Rescale(); }
    void OnEnable() override { Rescale(); }
    void OnLateFrame() override { Rescale(); }
    void Rescale();

    int FIELD_DEFAULT(m_width, 1920);
    int FIELD_DEFAULT(m_height, 1080);
    bool FIELD(m_fit_width);
    bool FIELD(m_fit_height);
};
