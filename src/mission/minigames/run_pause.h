// The pause of a run, for all screens that show one.
#pragma once

namespace Kelmo {

class IRunPause {
public:
    virtual ~IRunPause() = default;

    virtual void SetSelfStatus(bool isShow) = 0;  // the run comes to rest within a moment, or takes off again
    virtual void StopAtOnce() = 0;
    virtual void Toggle() = 0;
};

}  // namespace Kelmo
