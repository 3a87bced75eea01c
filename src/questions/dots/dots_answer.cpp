#include "questions/dots/dots_answer.h"
#include "core/audio/audio_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/sound/audio_clips.h"
#include "questions/dots/dots_signals.h"

namespace Kelmo::App::Mission {

using namespace SignalsConnectTheDots;

DESCRIBE(ConnectTheDotsAnswer,
    inject<&T::colors>(),
    child<&T::tile>(), child<&T::peg>(), child<&T::imageContainer>(), child<&T::rightMark>(), child<&T::wrongMark>(),
    child<&T::image>(), child<&T::lineAnchor>(), child<&T::dropZone>(), child<&T::light>(), child<&T::label>(),
    child<&T::sparkle>(), property<&T::draggingSound>(),
    on<&T::DisableTapsWhenCheckingAnswers>(cmd_Is_Checking))

static constexpr Color darkOutline{0.04f, 0.15f, 0.27f, 0.45f}, lightOutline{1, 1, 1, 0.45f};

void ConnectTheDotsAnswer::ApplyModel(const Ref<MemoryItemModel>& half, bool isInRow) {
    model = half;
    isCheckingAnswer = isDrawing = false;
    SetActive();
    ResetDropzone();

    const ContentModel& content = *half->model;
    image->sprite = content.image_url_sprite;
    imageContainer->SetActive(bool(image->sprite));
    label->node->SetActive(!image->sprite);
    label->text = content.text;
    label->style.wraps = content.text.find(' ') != std::string::npos;  // a word shrinks rather than break
    if (!image->sprite && content.text.empty()) logger->Error("connectTheDotsAnswerModel contains no image or text");

    const float side = IsLeft() ? 1 : -1;
    Face(isInRow ? Vec2{0, -side} : Vec2{side, 0});
}

void ConnectTheDotsAnswer::Face(Vec2 direction) {
    const Vec2 edge = Vec2{0.5f, 0.5f} + direction * 0.5f, room = direction * peg->size.x;
    peg->anchors = {edge, edge};
    peg->position = room * -0.5f;
    tile->position = room * -0.5f;
    tile->size = {-std::abs(room.x), -std::abs(room.y)};
}

// ---- Fingers

void ConnectTheDotsAnswer::Send(const Command<Ref<ConnectTheDotsAnswer>>& command) {
    bus->Publish(command, Ref<ConnectTheDotsAnswer>(*this));
    if (const Ref<AudioClip>& clip = model->model->audio_url_clip) bus->Publish(AudioSignals::cmd_Clip_Play, clip);
}

void ConnectTheDotsAnswer::OnClick(Pointer&) {
    if (!IsLocked()) Send(cmd_Send_Answer_Tap_Only);
}

void ConnectTheDotsAnswer::OnBeginDrag(Pointer&) {
    isDrawing = !IsLocked();
    if (!isDrawing) return;
    Send(cmd_Send_Answer);
    bus->Publish(AudioSignals::cmd_ClipSfx_Play, draggingSound);
}

void ConnectTheDotsAnswer::OnEndDrag(Pointer& pointer) {
    const Ref<ConnectTheDotsAnswer> target = pointer.over ? pointer.over->GetAbove<ConnectTheDotsAnswer>() : nullptr;
    if (std::exchange(isDrawing, false) && target && !target->IsCorrectlyAnswered() && target->IsLeft() != IsLeft())
        return target->Send(cmd_Send_Answer);
    bus->Publish(cmd_Kill_Current_Wire);
}

void ConnectTheDotsAnswer::OnPointerEnter(Pointer& pointer) {
    if (pointer.isDragging && !IsLocked()) bus->Publish(cmd_Receive_Dropzone, Ref<ConnectTheDotsAnswer>(*this));
}

void ConnectTheDotsAnswer::OnPointerExit(Pointer& pointer) {
    if (pointer.isDragging && !IsLocked()) ResetDropzone();
}

// ---- Looks

void ConnectTheDotsAnswer::FadeDropzone(bool isLit) {
    constexpr float seconds = 0.25f, brightness = 0.55f;
    const Color shade = (*colors)[EKelmoColor::Tones10Black];
    SafeKill(fade);
    fade = Animate()
        .Append(To<&Graphic::color>(*dropZone, isLit ? shade : shade.WithAlpha(0), seconds))
        .Join(To<&Graphic::color, &Color::a>(*light, isLit ? brightness : 0, seconds));
}

void ConnectTheDotsAnswer::DropWire() {
    if (const Ref<ConstrainedWire> dropped = std::exchange(wire, nullptr)) dropped->StartFalling();
}

void ConnectTheDotsAnswer::ShowState(EKelmoColor color, const Ref<Node>& mark, Color outline) {
    lineAnchor->color = (*colors)[color];
    for (const Ref<Node>& one : {rightMark, wrongMark}) one->SetActive(one == mark);
    if (wire) wire->SetColors(lineAnchor->color, outline);
}

void ConnectTheDotsAnswer::SetActive() {
    model->Reset();
    DropWire();
    ShowState(EKelmoColor::TonesWHITE, nullptr, darkOutline);
}

void ConnectTheDotsAnswer::SetCorrect() {
    model->UserAnswered(true);
    ShowState(EKelmoColor::AnswerCorrect, rightMark, darkOutline);
    if (!wire) return;
    wire->MoveThroughLineSequence(*sparkle->node).Call([sparkle = sparkle] { sparkle->Stop(); });
    sparkle->Play();
}

void ConnectTheDotsAnswer::SetIncorrect() {
    model->UserAnswered(false);
    ShowState(EKelmoColor::AnswerFalse, wrongMark, darkOutline);
}

void ConnectTheDotsAnswer::SetCorrected() { ShowState(EKelmoColor::AnswerCorrectedText, nullptr, lightOutline); }

}  // namespace Kelmo::App::Mission
