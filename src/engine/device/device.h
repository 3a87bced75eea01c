// The machine that the app runs on: what is known of it, what happens to it, and what only it can do.
#pragma once

#include "engine/objects/event.h"

#include <cmath>
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace Engine {

struct Display {
    int width = 1080;  // pixels
    int height = 1920;
    float diagonal = 6.1f;  // inches
    int safeLeft = 0, safeTop = 0, safeRight = 0, safeBottom = 0;  // what cameras and round corners cover

    float Dpi() const { return std::hypot(float(width), float(height)) / diagonal; }
    bool IsLandscape() const { return width > height; }
};

struct DeviceFacts {
    std::filesystem::path dataFolder;  // for all that has to outlive the app
    std::string model;
    std::string system;  // "Debian GNU/Linux 12 (bookworm)"
    std::string processor;
    std::string gpu;          // known once there is a window
    std::string graphicsApi;  // this too
    std::string buildId;      // the same for all copies of one build
    std::string language;     // "de"
    int megabytes = 0;
    int graphicsMegabytes = 1024;  // few systems tell, and too low a guess would make every machine an old one
    bool staysOnItsSide = false;   // its user wants it so, whatever apps ask for
    Display display;
};

enum class Reachability { None, Carrier, LocalNetwork };
enum class Permission { RecordAudio, WriteExternalStorage };
enum class PermissionAnswer { Allow, Deny, DenyAndNeverAskAgain };

class Device : public RefTarget {
public:
    explicit Device(DeviceFacts facts) : facts(std::move(facts)) {}
    virtual ~Device() = default;

    DeviceFacts facts;

    virtual void Update(float /*seconds*/) {}  // once a frame: raises the events
    Event<> turned;
    Event<> memoryLow;
    Event<const std::string&> linkOpened;
    std::string lastLink;  // that was opened; whoever follows it takes it away

    void Turn(bool toLandscape);
    bool OpenUrl(const std::string&);  // in the system's browser; only the web, mail and the app market
    virtual void Share(const std::string& text) = 0;

    virtual Reachability Network() const = 0;
    virtual std::vector<std::string> TakePushes() = 0;  // that came since the last call

    virtual bool HasPermission(Permission) const = 0;
    virtual void AskPermission(Permission, std::function<void(PermissionAnswer)> done) = 0;
    virtual bool MayNotify() const = 0;
    virtual void OpenNotificationSettings() = 0;
    virtual void OpenAppSettings() = 0;  // where a permission that was refused can still be given

private:
    virtual bool Open(const std::string& url) = 0;
};

}  // namespace Engine
