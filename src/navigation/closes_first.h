// What the back key closes before it leaves the screen that is on top, such as an open list or a step.
#pragma once

namespace Kelmo {

class IClosesFirst {
public:
    virtual ~IClosesFirst() = default;
    virtual bool CloseFirst() = 0;  // false when it is not open
};

}  // namespace Kelmo
