/*
 * Builds two levels of cache for pictures and sounds and one for texts, and provides them under
 * several names. The L1 caches fall back on the L2 caches, which keep files in a folder and fall
 * back on the internet downloaders. Texts start at L2 and fall back on the network manager named
 * Asset. AfterAwake builds from the back to the front, since each level takes the next one in its
 * constructor.
 */
#include "tools/mocks/tdd_downloader_module.h"

#include "engine/scene/stage.h"
#include "net/assets/cache_names.h"
#include "net/assets/internet_downloaders.h"
#include "net/assets/l1_downloaders.h"
#include "net/assets/l2_downloaders.h"

namespace Kelmo::TDD {

// A name has to be listed for each kind it is wanted for: Avatar has pictures, but no sounds or
// texts. QuestionsL2 leads past L1 to the level with the files.
DESCRIBE(TDD_DownloaderModule,
    singletonModule(),
    providesSingleton<&T::Images>(CacheNames::Avatar),
    providesSingleton<&T::Images>(CacheNames::Navigation),
    providesSingleton<&T::Images>(CacheNames::Default),
    providesSingleton<&T::Images>(CacheNames::Achievement),
    providesSingleton<&T::Images>("ImageCache10"),
    providesSingleton<&T::Images>(CacheNames::Boss),
    providesSingleton<&T::Images>(CacheNames::Questions),
    providesSingleton<&T::Images>(testerCache),
    providesSingleton<&T::Sounds>(CacheNames::Navigation),
    providesSingleton<&T::Sounds>(CacheNames::Default),
    providesSingleton<&T::Sounds>(CacheNames::Boss),
    providesSingleton<&T::Sounds>(CacheNames::Questions),
    providesSingleton<&T::Sounds>(testerCache),
    providesSingleton<&T::Texts>(CacheNames::Navigation),
    providesSingleton<&T::Texts>(CacheNames::Boss),
    providesSingleton<&T::ImageFiles>(CacheNames::QuestionsL2),
    providesSingleton<&T::SoundFiles>(CacheNames::QuestionsL2))

void TDD_DownloaderModule::AfterAwake() {
    constexpr int mostFiles = 100, mostTexts = 10;
    // The getters just return the fields, so a cache asked for before it is made below would come
    // out as null.
    graph->RegisterModule(*this);
    const Ref<Device> device = graph->Get<Device>();
    const Ref<IRoutineManager> routines = graph->Get<IRoutineManager>();
    const std::filesystem::path folder = device->facts.dataFolder / "Tester";
    Workers& workers = node->stage.workers;

    // Each kind gets a subfolder of its own, so that the files of one cache do not mix with those
    // of another.
    imageDownloaderL2 = Make<L2ImageDownloader>(mostFiles, folder / "Image", workers, routines,
                                                graph->Get<InternetImageDownloader>(), bus);
    imageDownloader = Make<L1ImageDownloader>(mostFiles, imageDownloaderL2, *device);
    audioDownloaderL2 = Make<L2AudioDownloader>(mostFiles, folder / "Audio", workers, routines,
                                                graph->Get<InternetAudioDownloader>(), bus);
    audioDownloader = Make<L1AudioDownloader>(mostFiles, audioDownloaderL2, graph->Get<IAudioclipRepository>());
    textDownloader = Make<L2TextDownloader>(mostTexts, folder / "Data", workers, routines,
                                            graph->Get<INetworkManager>("Asset"), bus);
}

}  // namespace Kelmo::TDD
