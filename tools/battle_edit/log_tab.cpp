// The tab "Battle_Log": the cases, each of which writes a file into the tools' folder.
#include "base/files.h"
#include "battle/view/battle_mgr.h"
#include "tools/battle_edit/battle_edit.h"
#include "tools/battle_edit/skill_cases.h"
#include "tools/common/number_field.h"
#include "tools/common/refusal.h"
#include "tools/common/running_battle.h"
#include "tools/hub/total_edit.h"
#include "tools/tool_scenes.h"

// Which of two faces the tab shows is decided anew in each draw: the case buttons, or the three
// awakening fields with the button that opens the battle. The level and star have no field here,
// so the cases run with what m_belog holds.
void BattleEdit::DrawBattleLogWidget() {
    // Another editor may have closed it, and a battle that isn't shown tells nobody of that.
    const BattleMgr& battle = *BattleMgr::inst();
    if (m_opened == Opened::LOG && battle.m_b_is_opened && !battle.curPresenterMotionHandle()) return DrawCases();
    {
        const Gui::Row row;
        NumberField("캐릭터 각성", m_belog.awaken);
        NumberField("마도 각성", m_belog.weapon.awaken);
        NumberField("신성 각성", m_belog.armor.awaken);
    }
    if (Gui::Button("Init Battle Log", {.width = Gui::WIDE})) {
        TotalEdit::inst()->Attempt([this] { OpenBattleForBattleLog(); });
    }
}

void BattleEdit::DrawCases() {
    Gui::Label(Text::Fill("레벨:{0}    성급:{1}    신기 레벨:{2}    신기 성급:{3}", m_belog.level, m_belog.star,
                          m_belog.weapon.level, m_belog.weapon.star),
               Gui::YELLOW);
    Gui::Label(Text::Fill("캐릭터각성:{0}    마도각성:{1}    신성각성:{2}", m_belog.awaken, m_belog.weapon.awaken,
                          m_belog.armor.awaken),
               Gui::YELLOW);
    for (int i = 0; i < std::ssize(SkillCases::All()); ++i) {
        const Gui::Row row;
        // The index counts from 0 and both captions and files from 1, so index 0 is "케이스 1" and
        // writes CASE1.txt.
        if (Gui::Button(Text::Fill("케이스 {0}", i + 1))) TotalEdit::inst()->Attempt([&] { StartTest(i); });
        Gui::Label(std::string(SkillCases::All()[i].description));
    }
}

// The roster is made first, so an empty one is refused before any battle is open. m_opened comes
// last: if OpenHeld throws, the tab goes on showing its fields.
void BattleEdit::OpenBattleForBattleLog() {
    m_l_token_char = BattleRecords::CreateCharInfoList(m_belog);
    if (m_l_token_char.empty()) throw Refusal("Char List is NULL");
    RunningBattle::OpenHeld(SkillCases::BattleParam());
    BattleMgr::inst()->m_b_battle_log = false;
    m_opened = Opened::LOG;
}

// One battle serves one case. It is closed after the run, and the tab returns to its fields until
// the battle is opened again.
void BattleEdit::StartTest(int case_index) {
    const std::string text = SkillCases::Run(SkillCases::All()[case_index], m_l_token_char);
    BattleMgr::inst()->CloseBattle();
    m_opened = Opened::NONE;
    const std::filesystem::path file = ToolScenes::Folder() / Text::Fill("CASE{0}.txt", case_index + 1);
    // By now the battle is closed, so a failed write loses the text, and the case has to be run
    // again.
    if (const std::error_code error = Files::Write(file, text)) {
        return Log::Error("{0} can't be written: {1}", file.string(), error.message());
    }
    Log::Info(file.string());
}
