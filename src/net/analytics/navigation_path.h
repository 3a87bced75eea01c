#pragma once

#include <string>

namespace Kelmo {

// Where in the app the user is, for those who report what happens there.
class INavigationPath {
public:
    virtual ~INavigationPath() = default;
    virtual std::string ScreenName() const = 0;  // of the screen on top; empty when there is none
    virtual std::string Path() const = 0;        // from the lowest to the top, such as "Home/Mission"
};

}  // namespace Kelmo
