/*
 * Writes a speech into one of two boxes. Say picks the box, keeps its typewriter and mark, and
 * starts the typing; when the typewriter finishes, the handler set in Init shows the mark and runs
 * on_written. Until the first Say there is no typewriter, which IsWriting and Finish allow for.
 */
#include "story/figures/speech_box.h"

#include <algorithm>

#include "base/numbers.h"
#include "platform/widgets/label.h"
#include "platform/widgets/sprite.h"
#include "platform/widgets/typewriter.h"
#include "ui/atlases.h"
#include "ui/pictures.h"

REGISTER_COMPONENT(SpeechBox);

namespace {

constexpr int CHARACTERS_PER_SECOND = 30;
constexpr int FONT_SIZE = 36;
constexpr int SHOUTING_FONT_SIZE = 50;
constexpr float SHOUTING_SPACING = 5;

// Sets all three values in both cases, so a calm speech after a shout doesn't keep its style.
void SetVoice(Label& label, bool shouts) {
    label.SetBold(shouts);
    label.SetFontSize(shouts ? SHOUTING_FONT_SIZE : FONT_SIZE);
    label.SetLetterSpacing(shouts ? SHOUTING_SPACING : 0);
}

}  // namespace

int SpeechBox::RateAt(float speed) {
    // Speed 0.5 gives 15. Speed 0.01 gives 0.3, cut to 0 and raised to 1, so the text still
    // advances.
    return std::max(Truncate(speed * CHARACTERS_PER_SECOND), 1);
}

void SpeechBox::Say(const Speech& speech) {
    const int box = speech.portrait ? 0 : 1;
    ShowOnly(m_boxes, box);
    if (speech.portrait) {
        SetAtlasToSprite(*m_portrait, GetAtlasName(GameData::SpriteType::STORY_THUMB), *speech.portrait);
        SetShown(m_name_plate, !speech.name.empty());
        SetText(m_name, speech.name);
    }
    m_next_mark = m_boxes[box]->FindChild("spr_next");
    SetShown(m_next_mark, false);

    m_typewriter = m_boxes[box]->FindChild("lbl_desc")->Get<Typewriter>();
    Label& label = *m_typewriter->GetNode().Get<Label>();
    SetVoice(label, speech.shouts);
    label.SetText(speech.text);
    m_typewriter->rate = RateAt(speech.speed);
    // Comes last, so that the typing begins with the new text and rate.
    m_typewriter->Restart();
}

void SpeechBox::Hide() const {
    ShowOnly(m_boxes, -1);
}

bool SpeechBox::IsWriting() const {
    // Hide keeps the typewriter, so a hidden box is told apart by its inactive node.
    return m_typewriter && m_typewriter->GetNode().IsActive() && m_typewriter->IsWriting();
}

void SpeechBox::Finish() const {
    if (m_typewriter) m_typewriter->Finish();
}

void SpeechBox::Init() {
    for (const Ref<Typewriter> typewriter : GetNode().GetAllBelow<Typewriter>())
        typewriter->on_finished.Add(this, &SpeechBox::OnFinishTypeWriterEffect);
}

void SpeechBox::OnFinishTypeWriterEffect() {
    SetShown(m_next_mark, true);
    on_written.Run();
}
