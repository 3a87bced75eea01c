// Lowers the frame rate when the user has done nothing for a while.
#pragma once

namespace Kelmo {

class IFrameRateAdjuster {
public:
    virtual ~IFrameRateAdjuster() = default;
    virtual void SetEnableFrameRateAdjuster(bool) = 0;  // off while a video plays: a child that watches does nothing
};

}  // namespace Kelmo
