// The manager of the manuals.
#pragma once

#include <string>
#include <vector>

#include "core/single_ton.h"
#include "data/scripts.h"
#include "platform/draw/render_texture.h"
#include "platform/routine/routine.h"
#include "story/scenes/story_ruler.h"

class TutorialPanel;
class VideoPlayer;

// Shows the pages of one manual at a time over whatever is on the screen, and plays their videos. A manual has no way
// out but its last page.
class ManualMgr : public Kiln::SingleTon<ManualMgr> {
public:
    COMPONENT(ManualMgr, SingleTon);

    using Page = GameData::TutorialFileData::TutorialDataRow;
    using PlayState = Kiln::StoryRuler::PlayState;

    // With `b_packet` its end is saved, unless it has been before. Ends when it is closed; at once for one without
    // pages, or while another is open.
    RoutineHandle Play(GameData::TutorialType type, bool b_packet);
    // A tap: completes the text, or turns the page.
    void ClickNext();
    // From Play until it is closed.
    bool IsPlaying() const { return m_play_state == PlayState::PLAYING || m_play_state == PlayState::WAIT_INPUT; }
    bool isPlayingVideo() const;

    // These two read backwards: WAIT_INPUT while a text is typed, and PLAYING when the page may be turned.
    PlayState m_play_state = PlayState::READY;

private:
    Routine CoPlay(GameData::TutorialType type, bool b_packet);
    Routine CoTurnPages(std::vector<Page> pages);
    void Open(GameData::TutorialType type, const std::vector<Page>& pages);
    bool IsPanelUp() const;
    void PlayVideo(const std::string& name);
    void StopVideo();

    Ref<TutorialPanel> m_panel;
    AssetRef<RenderTexture> m_render_texture;
    Ref<VideoPlayer> m_video_player;
    bool m_wants_next_page = false;
};
