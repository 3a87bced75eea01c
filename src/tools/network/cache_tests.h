// Tests of the levels of the caches. Only the first one has a case; the others write what they find into the log.
#pragma once

#include "net/assets/l1_downloaders.h"
#include "net/assets/l2_downloaders.h"
#include "net/assets/plain_downloaders.h"
#include "tools/network/request_tests.h"

namespace Kelmo::TDD {

class Test_L1ImageDownloader : public NetworkTest {
    DESCRIBED

    void AfterAwake() override;
    void Run();
    void OnDownloaded();

    Ref<L1ImageDownloader> downloader;
};

class Test_L2ImageDownloader : public NetworkTest {
    DESCRIBED

    void OnStarted() override;

    Ref<L2ImageDownloader> downloader;
};

class Test_L1AudioDownloder : public NetworkTest {
    DESCRIBED

    void OnStarted() override;

    Ref<AudioDownloader> audioDownloader;
};

class Test_L2AudioDownloder : public NetworkTest {
    DESCRIBED

    void OnStarted() override;

    Ref<AudioDownloader> audioDownloader;
    Ref<L2AudioDownloader> downloader;
};

}  // namespace Kelmo::TDD
