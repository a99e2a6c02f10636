// The base of every panel and widget.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/content/asset.h"
#include "platform/routine/job.h"
#include "platform/scene/guarded.h"
#include "ui/base/bindings.h"
#include "ui/nodes.h"

class Atlas;
class InputHold;
class NodeTween;
class Sprite;

class AssistantPanel;

namespace Kiln {

// Ties a class to the tree below its node: it fills the NODE members and binds the controls to the HANDLERs. From the
// tree it also takes what every screen would repeat: hiding rewinds the tweens, inner panels lie above the outer ones,
// and pictures are let go and fetched again.
//
// A part of the tree may have a class of its own, a pane. Its controls go to it first, and then to the class around it.
// The base's own work is done whatever is overridden, so no override needs to call its base.
class UiBase : public Component {
public:
    COMPONENT(UiBase, Component);

    // Sets it up, once, and so its panes. Whoever creates it does this, before it is first shown.
    void SetUp();
    bool IsPane() const { return static_cast<bool>(m_outer); }
    bool IsShown() const { return GetNode().IsActive(); }

    // Fetches the atlases that it and all within it lack. One that can't be loaded is logged and counts as done.
    Job<> LoadAssets();
    bool IsLoadedAssets() const;
    // Lets go of its atlases and effects and those of all within it, unless it is shown. Every sprite, also one that
    // was set at run time, has its picture again at the next show.
    virtual void UnloadAssets(AssistantPanel* next_panel = nullptr);

    // The longest delay and duration among the tweens that play when it is shown.
    float GetMaxTweenDuration() const;
    // Plays a tween from the start of a direction, unless its node is hidden.
    static void PlayTween(NodeTween* tween, bool forward);

    // For the test of all templates: the handlers that no control calls, and the buttons that call nothing.
    std::vector<std::string> IdleHandlers() const;
    const std::vector<std::string>& IdleControls() const { return m_idle_controls; }

protected:
    // Its nodes are there and its controls are bound.
    virtual void Init() {}
    // It has been shown, or hidden.
    virtual void OnEnableProcess() {}
    virtual void OnDisableProcess() {}
    // Its atlases have arrived, for the first time or again.
    virtual void AfterLoadAtlas() {}

    // For the framework's own bases, around the calls above.
    virtual void Prepare() {}
    virtual void Appear() { OnEnableProcess(); }
    virtual void Disappear() { OnDisableProcess(); }
    // Whether a tap on a plain button locks the input until it is handled, and has the default handlers.
    virtual bool HasDefaultHandlers() const { return false; }
    // What a button without a handler does.
    virtual void OnUnhandledClick() {}

    // The nodes on and below its own, but for those of its panes.
    std::vector<Node*> OwnNodes() const;

    Bindings m_bindings;
    // Off, hiding leaves the tweens as they are.
    bool m_b_need_reset_tweens_ondisable = true;
    // Atlases to load with it beyond those of its sprites, and those that it holds so.
    std::vector<std::string> m_l_preload_atlas_names;
    std::vector<AssetRef<Atlas>> m_l_preload_atlas;

private:
    friend class ControlBinder;

    // What a sprite drew from when it was last looked at.
    struct Picture {
        bool IsMissing() const;

        Ref<Sprite> sprite;
        std::string atlas_name;
        ObjectId atlas;
    };

    void OnEnable() final;
    void OnDisable() final;

    void SetUpPanes();
    void FindNodes();
    void TakeStock();
    void FitToWideScreen() const;

    void NotePictures();
    void DropPictures();
    void RestorePictures();
    Routine CoSpawnAssetsAsync(Job<> job);

    // The class around it in the same template.
    Ref<UiBase> m_outer;
    // The tweens that the template has switched on.
    std::vector<Ref<NodeTween>> m_l_tweener;
    std::vector<Picture> m_pictures;
    std::vector<std::string> m_idle_controls;
    std::shared_ptr<InputHold> m_click_hold;
    std::optional<Job<>> m_loading;
    bool m_b_is_initialized = false;
    bool m_b_loaded_asset = false;
    bool m_has_layers = false;
};

}  // namespace Kiln

using Kiln::UiBase;
