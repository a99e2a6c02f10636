// What the gallery's controls do.
#include "tests/gallery/gallery.h"

#include <algorithm>
#include <cmath>

#include "base/files.h"
#include "base/text.h"
#include "content/packer/template_kit.h"
#include "platform/content/template.h"
#include "platform/controls/hold_button.h"
#include "platform/controls/popup_list.h"
#include "platform/controls/row_container.h"
#include "platform/controls/scroll_view.h"
#include "platform/controls/slider.h"
#include "platform/controls/text_input.h"
#include "platform/controls/toggle.h"
#include "platform/loop/clock.h"
#include "platform/tween/tweens.h"
#include "tests/support/paths.h"

REGISTER_COMPONENT(Gallery);

namespace {

constexpr Color BRASS = Color::FromBytes(217, 178, 106);
constexpr Color EDGE = Color::FromBytes(74, 91, 115);
constexpr Color FACES[] = {Color::FromBytes(95, 158, 139), BRASS, Color::FromBytes(111, 155, 209),
                           Color::FromBytes(201, 115, 107)};

constexpr std::string_view NAMES[] = {"Rowan", "하늘",   "すみれ", "Bryony", "Alder",  "Teasel", "Sorrel", "Hazel",
                                      "Fern",  "Yarrow", "Linden", "Clover", "Madder", "Osier",  "Vetch",  "Tansy"};
// Enough to fill the view, and one more.
constexpr int ROW_COUNT = 6;
// The share of the march that one second at full pace covers.
constexpr float MARCH_SPEED = 0.1f;

}  // namespace

// The tree file is expanded, written out as plain template text and parsed from that, so the
// gallery takes the way of packed content. Nothing is put into the scene unless the parsing gave a
// template.
bool Gallery::Load() {
    const std::filesystem::path path = SourceDir() / "tests/gallery/gallery.tree";
    const Source source{path, "gallery", Files::Read(path).value_or(""), false, SourceDir() / "content"};
    const AssetRef<Template> scene = Template::FromText(WriteTemplate(source, ExpandTemplate(source)), source.name);
    if (scene) scene->Instantiate();
    return static_cast<bool>(scene);
}

void Gallery::OnCreate() {
    BindButtons();
    BindChoices();
    BindValues();
    BindList();
}

void Gallery::OnFrame() {
    ProgressBar& march = Get<ProgressBar>("prg_march");
    // At full pace the bar gains 0.1 a second and is through in ten seconds, at 75% it gains
    // 0.075. The frame's length is part of the product, so the speed doesn't depend on the frame
    // rate.
    const float step = Get<Slider>("sld_pace").Value() * MARCH_SPEED * Clock::Delta();
    // The remainder is kept when the bar starts over: 0.98 and a step of 0.05 give 0.03, not 0.
    march.SetValue(std::fmod(march.Value() + step, 1.0f));
    Get<Label>("lbl_march").SetText(Text::Fill("{0:F1} of 20 miles", march.Value() * 20));
}

void Gallery::BindButtons() {
    // The counter is handed on by reference, so the member itself changes: 12480 becomes 12580 and
    // is shown as "12,580".
    Get<Button>("btn_earn").on_click.Add(this, [this] { Count("grp_coins", m_coins, 100); });
    Get<Button>("btn_spend").on_click.Add(this, [this] { Count("grp_coins", m_coins, -100); });
    Get<Button>("btn_locked").on_click.Add(this, [this] { Tell("The lock has given way."); });

    HoldButton& gather = Get<HoldButton>("hdb_gather");
    gather.on_click.Add(this, [this] { Tell("Hold it a little longer."); });
    gather.on_hold.Add(this, [this] { Count("grp_gems", m_gems, 1); });

    for (const Node* mark : GetNode().FindBelow("grp_marks")->Children()) {
        // The handler gets the button that was tapped and reads the picture's name from it at that
        // moment, so one handler serves all the marks.
        mark->Get<Button>()->on_click.Add(this, [this](Button& button) {
            const Ref<Node> icon = button.GetNode().Find("spr_icon");
            Tell(Text::Fill("This picture is called {0}.", icon->Get<Sprite>()->SpriteName()));
        });
    }
    for (const Node* star : GetNode().FindBelow("grp_stars")->Children()) {
        // The number is worked out now and kept by value: the first star has index 0 and stands
        // for a rating of 1.
        star->Get<Button>()->on_click.Add(this, [this, stars = star->SiblingIndex() + 1] { Rate(stars); });
    }
    Rate(4);
}

void Gallery::BindChoices() {
    Get<Button>("btn_close").on_click.Add(this, [this] { Tell("The gallery keeps its dialog open."); });
    for (Toggle* tab : GetNode().FindBelow("grp_tabs")->GetAllBelow<Toggle>()) {
        // Only the tab that comes on is told of. One that goes off is passed over, or a single
        // choice could be reported twice.
        tab->on_changed.Add(this, [this](bool on, Toggle& chosen) {
            // The first choice is the template's, not the player's.
            if (on && Clock::Frame() > 0) Tell(Text::Fill("{0} it is.", chosen.GetNode().GetBelow<Label>()->GetText()));
        });
    }
    Get<Toggle>("tgb_veil").on_changed.Add(this, [this](bool on, Toggle&) {
        Get<TextInput>("inp_name").SetMasked(on);
    });
    Get<PopupList>("pop_order").on_changed.Add(this, [this](PopupList& list) { SortSquad(list.Value()); });
}

void Gallery::BindValues() {
    Get<TextInput>("inp_name").on_submit.Add(this, [this](TextInput& input) {
        Tell(input.IsMasked() ? "The name stays a secret." : Text::Fill("Welcome, {0}.", input.GetText()));
    });
    Slider& pace = Get<Slider>("sld_pace");
    pace.on_changed.Add(this, [this](float value, Slider&) { ShowPace(value); });
    // Fills the label from the slider's starting value, before the player has moved it.
    ShowPace(pace.Value());
}

void Gallery::BindList() {
    int level = 50;
    // The level is lowered before it is stored, so the levels run from 47 for the first name down
    // to 2 for the sixteenth.
    for (const std::string_view name : NAMES) m_squad.push_back({name, level -= 3});

    RowContainer& rows = Get<RowContainer>("grp_rows");
    const Ref<Node> model = rows.GetNode().Child(0);
    // Bound before the row is copied, as nothing binds the copies afterwards. The name is read
    // from the tapped row's label, because the same row shows different members as the list
    // scrolls.
    model->Get<Button>()->on_click.Add(this, [this](Button& row) {
        Tell(Text::Fill("{0} steps forward.", row.GetNode().FindBelow("lbl_name")->Get<Label>()->GetText()));
    });
    while (rows.GetNode().ChildCount() < ROW_COUNT) model->Copy(&rows.GetNode());
    // The list runs downwards in negative indices: with 16 members from 0 to -15. The sign is
    // turned round for FillRow, which wants a place in m_squad from 0 to 15.
    rows.min_index = 1 - static_cast<int>(m_squad.size());
    rows.on_row_placed.Add(this, [this](Node& row, int, int index) { FillRow(row, -index); });
    // Comes last, since it resets the rows, and by then both the members and the handler that
    // fills a row have to be there.
    SortSquad("Level");
}

void Gallery::Tell(std::string_view text) const {
    Get<Label>("lbl_status").SetText(text);
}

void Gallery::Count(std::string_view counter, int& count, int change) {
    count += change;
    const Ref<Node> group = GetNode().FindBelow(counter);
    group->GetBelow<Label>()->SetText(Text::Format(count, "N0"));

    const Ref<Node> icon = group->Find("spr_icon");
    // Ends a punch that is still running before the next one starts. Otherwise quick taps would
    // build on an icon that is already out of its size.
    Tweens::KillOn(icon, true);
    Tweens::PunchScale(icon, {0.35f, 0.35f}, 0.4f);
}

void Gallery::Rate(int stars) const {
    for (const Node* star : GetNode().FindBelow("grp_stars")->Children()) {
        star->Get<Button>()->SetDefaultColor(star->SiblingIndex() < stars ? BRASS : EDGE);
    }
}

void Gallery::ShowPace(float pace) const {
    Get<Label>("lbl_pace").SetText(Text::Format(pace, "0%"));
}

// Any order but "Name" means by level, the highest first. Names are compared byte by byte, so
// "Alder" leads and the names in other scripts follow the Latin ones. Members that compare equal
// keep the order they had. The rows still show the old order until they are reset.
void Gallery::SortSquad(std::string_view order) {
    if (order == "Name") {
        std::ranges::stable_sort(m_squad, {}, &Member::name);
    } else {
        std::ranges::stable_sort(m_squad, std::greater(), &Member::level);
    }
    Get<RowContainer>("grp_rows").ResetRows();
    Get<ScrollView>("scv_squad").ResetPosition();
}

void Gallery::FillRow(Node& row, int index) const {
    const Member& member = m_squad.at(index);
    // The colour hangs on the level, not on the row, so a member keeps it however the list is
    // sorted: level 47 gives 47 % 4 = 3, the last of the four.
    row.Find("spr_face")->Get<Widget>()->SetColor(FACES[member.level % std::size(FACES)]);
    // The first letter is cut by UTF-16 units and not by bytes, so that a Korean or Japanese one
    // stays whole.
    row.Find("lbl_first")->Get<Label>()->SetText(Text::Utf16Prefix(member.name, 1));
    row.Find("lbl_name")->Get<Label>()->SetText(member.name);
    row.Find("lbl_level")->Get<Label>()->SetText(Text::Fill("Level [eef0ea]{0}[-]", member.level));
}
