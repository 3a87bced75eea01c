#include "minigames/catapult/game/targets.h"

#include "core/audio/audio_signals.h"
#include "engine/drawing/color_table.h"
#include "engine/drawing/sprites.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "engine/sound/audio_clips.h"

namespace Kelmo::Catapult {

DESCRIBE(CatapultTarget, property<&T::cloudPuffTemplate, &T::dentTemplate, &T::audioClip, &T::knockSpeed>())
DESCRIBE(CanCatapultTarget, extends<CatapultTarget>(), property<&T::originTextColor>())
DESCRIBE(BoardCatapultTarget, extends<CatapultTarget>(), property<&T::label, &T::paper, &T::picture>())
DESCRIBE(PanelCatapultTarget, extends<CatapultTarget>(),
    property<&T::label, &T::picture>(),
    child<&T::imagePanel>("panel-face"))
DESCRIBE(CatapultDentManager, property<&T::Sprites>())

void CatapultTarget::OnContactBegin(const Contact& contact) {
    const CatapultGameState state = node->stage.Shared<CatapultGame>().currentGameState;
    if (contact.other->node->tag != PROJECTILE_TAG || state != CatapultGameState::Pending) return;
    bus->Publish(SignalsCatapult::model_Catapult_Hit, Ref<CatapultTarget>(*this));
    bus->Publish(App::Mission::ChoiceQuestionSignals::QUESTION_CLICKED, model);
    if (!model->is_correct) KnockAway(contact.normal);  // the right answer stays for the child to read
    hit();
    InstantiatePuffs(contact.point);
    InstantiateDent(contact.point);
}

// The ball has bounced off it while it was still fixed, so it gets the blow from here.
void CatapultTarget::KnockAway(Vec3 direction) {
    const Vec3 blow = (direction + way::up * 0.4f).Normalized() * knockSpeed;
    Rigidbody& body = *node->Get<Rigidbody>();
    body.settings.isKinematic = false;
    body.SetVelocity(blow);
    body.SetAngularVelocity(Cross(way::up, blow) * 1.5f);
}

Node& CatapultTarget::Attach(const std::string& effect, Vec3 point) {
    const Ref<Node> made = node->stage.templates.Instantiate(effect, *node);
    made->SetStagePosition(point);
    return *made;
}

void CatapultTarget::InstantiatePuffs(Vec3 point) {
    Attach(cloudPuffTemplate, point);
    bus->Publish(AudioSignals::cmd_ClipSfx_Play, audioClip);
}

void CatapultTarget::InstantiateDent(Vec3 point) {
    Attach(dentTemplate, point).Get<CatapultDentManager>()->SetCameraTransform(*_camera->node);
}

void CatapultTarget::OnPointerDown(Pointer&) {
    if (model->model->audio_url_clip) bus->Publish(AudioSignals::cmd_Clip_Play, model->model->audio_url_clip);
}

void CatapultTarget::OnPointerUp(Pointer&) {
    if (node->stage.Shared<CatapultGame>().currentGameState == CatapultGameState::Ready)
        bus->Publish(SignalsCatapult::cmd_Tapped);
}

// ---- boards ----

std::vector<Vec3> BoardCatapultTarget::greenArrowPosition() const {
    const Vec3 aside = node->Right() * 1.7f;
    return {node->StagePosition() + aside, node->StagePosition() - aside};
}

std::vector<Vec3> BoardCatapultTarget::greenArrowEulerAngle() const {
    const Vec3 own = node->StageRotation().Euler(), roll{0, 0, 90};
    return {own - roll, own + roll};
}

// One with a picture shows that, as on a panel.
void BoardCatapultTarget::ShowAnswer(const Ref<ChoiceAnswerModel>& answer) {
    SetModel(answer);
    picture->sprite = answer->model->hasColorInfo() ? nullptr : answer->model->image_url_sprite;
    label->text = picture->sprite ? "" : answer->model->text;
    paper->node->SetActive(bool(picture->sprite));
    SetColor({});
}

// ---- panels ----

void PanelCatapultTarget::SetImage() {
    picture->sprite = model->model->image_url_sprite;
    picture->node->SetActive(true);
}

// ---- the dent ----

void CatapultDentManager::OnStarted() {
    node->Get<Picture>()->sprite = Sprites.at(Random::Below(static_cast<int>(Sprites.size())));
    node->Get<Picture>()->SetEnabled(true);
    Animate().Wait(0.2f).Call([this] { node->Destroy(); });
}

void CatapultDentManager::OnLateUpdate(float) {
    if (camTransform) node->LookAt(camTransform->StagePosition());
}

}  // namespace Kelmo::Catapult
