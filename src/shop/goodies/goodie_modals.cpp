#include "shop/goodies/goodie_modals.h"
#include "core/audio/audio_signals.h"
#include "core/object_graph.h"
#include "engine/objects/json.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "net/assets/batch.h"
#include "ui/buttons/kelmo_content.h"
#include "ui/modals/generic_modal.h"

namespace Kelmo {

DESCRIBE(GoodiePrice, property<&T::coinBubble, &T::gemBubble>())
DESCRIBE(ModalGoodieModel, extends<GenericModalModel>(), json<&T::isGem, &T::costs>(), tells<&T::ProvideSpec>())
DESCRIBE(PurchaseModal, property<&T::price>(), applies<&T::ApplyModel>())
DESCRIBE(PhysicalGoodieInfoTileModalModel,
    singleton(), extends<GenericModalModel>(),
    json<&T::header_audio_url, &T::description, &T::description_audio_url, &T::button>(),
    tells<&T::ProvideSpec>())
DESCRIBE(PhysicalGoodieInfoTileModal, property<&T::audioDelay>(), applies<&T::ApplyModel>())

void GoodiePrice::Show(const std::string& amount, bool isGem) {
    if (const auto coins = coinBubble.Get<KelmoContent>(!isGem)) coins->ApplyModel(amount);
    if (const auto gems = gemBubble.Get<KelmoContent>(isGem)) gems->ApplyModel(amount);
}

void PurchaseModal::ApplyModel(const Ref<ModalGoodieModel>& model) {
    node->Get<GenericModal>()->ApplyModel(model, false);
    price.Get<GoodiePrice>(true)->Show(std::to_string(model->costs), model->isGem);
}

// ---- how the shop works ----

void PhysicalGoodieInfoTileModalModel::OnModelized(const Json&) {
    content = description;
    std::vector<std::string> urls = {header_audio_url, description_audio_url};
    if (button) {
        button->SetCommand(ScreenStackSignals::cmd_Back);
        buttons = {button};
        urls.push_back(button->audio_url);
    }
    const Ref<IAudioDownloader> downloader = ObjectGraph::main->GetOrDefault<IAudioDownloader>("Questions");
    if (!downloader) return logger.Error("No audioDownloader");
    downloader->Download(Make<Batch>(urls, Guarded(*this, [this, downloader] { TakeClips(*downloader); })));
}

void PhysicalGoodieInfoTileModalModel::TakeClips(IAudioDownloader& downloader) {
    HeaderAudioClip = downloader.GetAudioClip(header_audio_url);
    descriptionAudioClip = downloader.GetAudioClip(description_audio_url);
    if (button) button->AudioClip = downloader.GetAudioClip(button->audio_url);
}

bool PhysicalGoodieInfoTileModalModel::isAudioReady() const {
    return HeaderAudioClip && descriptionAudioClip && (!button || button->AudioClip);
}

void PhysicalGoodieInfoTileModal::ApplyModel(const Ref<PhysicalGoodieInfoTileModalModel>& model) {
    node->Get<GenericModal>()->ApplyModel(model, false);
    if (!model->header_audio_url.empty() && !reading) reading = Start(PlayAudio(model));
}

void PhysicalGoodieInfoTileModal::OnDisabled() {
    if (!reading) return;
    reading->Stop();
    bus->Publish(AudioSignals::cmd_Clip_Stop);
}

Wait PhysicalGoodieInfoTileModal::Play(const Ref<AudioClip>& clip) {
    bus->Publish(AudioSignals::cmd_Clip_Play, clip);
    return Seconds(clip ? clip->Seconds() + audioDelay : 0);
}

Routine PhysicalGoodieInfoTileModal::PlayAudio(Ref<PhysicalGoodieInfoTileModalModel> model) {
    bus->Publish(AudioSignals::cmd_Clip_Stop);
    while (!model->isAudioReady()) co_await NextFrame();
    co_await Play(model->HeaderAudioClip);
    co_await Play(model->descriptionAudioClip);
    if (!model->button) co_return;
    node->Get<GenericModal>()->ButtonCTA()->HighlightButton();
    co_await Play(model->button->AudioClip);
}

}  // namespace Kelmo
