// A web server inside a test scene, for this machine only. It answers from the project's data folder, so that
// components can ask for things without a real server.
#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"
#include "tools/test_data/data_folder.h"

#include <mutex>
#include <thread>

namespace Kelmo::TDD {

class LocalHttpListener : public Component {
    DESCRIBED

public:
    ~LocalHttpListener() override { Stop(); }

    const std::string& HostBasePath() const { return folder.hostBasePath; }  // empty when it could not start

private:
    void OnCreated() override;
    void OnUpdate(float) override;
    void OnDestroyed() override { Stop(); }
    bool Listen(int wantedPort);
    void Stop();

    // On other threads.
    void Accept();
    void Serve(int connection);
    DataFolder::Answer Answer(const std::string& head);

    int port = 8099;
    bool movesWhenTaken = false;  // to a free port, in place of failing
    DataFolder folder;
    int listener = -1;
    std::thread listenerThread;

    std::mutex mutex;
    std::vector<std::string> missingFiles;  // until the main thread has logged them
};

}  // namespace Kelmo::TDD
