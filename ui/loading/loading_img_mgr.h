// The manager of the loading screens.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "core/single_ton.h"
#include "ui/input_lock.h"
#include "ui/loading.h"

class Panel;
class Widget;

namespace Kiln {
class UiBase;
}

// Covers the screen, above all panels. Each show has a hold of the input lock; the screen goes with the last of them.
// Wave and shutter are wipes: they switch themselves off after the show's callback. Callbacks may show and hide again.
class LoadingImgMgr : public Kiln::SingleTon<LoadingImgMgr> {
public:
    COMPONENT(LoadingImgMgr, SingleTon);

    using Callback = std::function<void()>;

    // How long TransitionFade takes to come, and to go.
    static constexpr float FADE_SECONDS = 0.8f;

    // Takes the widgets of the boot scene, and makes those that need the bundles.
    void Open();
    void RegisterExportedImgs();

    // Whose a show is: only its owner hides it. One of nobody is hidden by whoever comes.
    using Owner = std::shared_ptr<const void>;

    // The callback runs when the screen is up: at once when one as strong is, or when the type has no widget.
    void ShowModalLoadingScreen(LoadingImgType lit, Callback cb_on_complete = {}, Owner owner = {});
    // The callback runs when the screen is gone: at once when there is no such show, or when others keep it.
    void HideModalLoadingScreen(Callback cb_on_complete = {}, const Owner& owner = {});
    // Hides all shows of nobody.
    void ClearModalLoadingScreen(Callback cb_on_complete = {});

    bool isLoadingImgActive() const;
    // Whether it lies over the panel on top. An urgent dialog comes above it.
    bool CoversTopPanel() const;
    // The type on the screen, or the last one.
    LoadingImgType loadingImgType() const { return m_img_type; }
    // Changes the screen at once, whatever the count. TransitionFade stands in for a type that has no widget.
    void SetLoadingImgType(LoadingImgType lit);
    // The widget of a type, made again if it was lost; none for a type that has not been registered.
    Ref<Kiln::UiBase> GetLoadingImgUiBase(LoadingImgType lit);
    Ref<Panel> uiPanel() const;

    // Off, the blur screens only lock the input.
    bool m_b_use_blur = true;

private:
    struct Show {
        Owner owner;
        std::shared_ptr<InputHold> hold;
    };

    void RegisterImportedImgs();
    void RegisterBlackLines();
    void CreateLoadingImg(LoadingImgType lit);
    void Enter(LoadingImgType lit, Kiln::UiBase* widget);
    void ShowOnlyWidget(const Kiln::UiBase* shown) const;

    Routine PlayOpening(Ref<Kiln::UiBase> widget, Callback callback);
    Routine PlayClosing(Ref<Kiln::UiBase> widget, std::shared_ptr<InputHold> hold, Callback callback);
    Routine DirectWaveTo(float from_x, float to_x);
    Routine DirectShutter(Ref<Node> shutter, bool closes);
    void BeginFade(float from, float to, Callback on_end);
    Routine Fade(float from, float to);
    void FinishFade();

    std::map<LoadingImgType, Ref<Kiln::UiBase>> m_d_loading_widgets;
    std::vector<Ref<Widget>> m_l_black_lines;
    LoadingImgType m_img_type = LoadingImgType::loading;
    // Oldest first.
    std::vector<Show> m_shows;
    RoutineHandle m_fade;
    Callback m_fade_end;
};
