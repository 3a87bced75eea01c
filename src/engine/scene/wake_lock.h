// While anybody holds it, the device does not go to sleep. The stage has one: stage.Shared<WakeLock>().
#pragma once

namespace Engine {

class WakeLock {
public:
    void Acquire() { ++holders; }
    void Release() { --holders; }
    bool IsHeld() const { return holders > 0; }

private:
    int holders = 0;
};

}  // namespace Engine
