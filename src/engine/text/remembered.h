// A value that is worked out anew only when something that it follows from has changed.
#pragma once

#include <tuple>

namespace Engine {

template <class Value, class... Causes>
class Remembered {
public:
    template <class Now, class Make>
    const Value& Get(const Now& causesNow, Make make) {
        if (age == 0 || causes != causesNow) {
            value = make();
            causes = causesNow;
            ++age;
        }
        return value;
    }
    unsigned Age() const { return age; }  // another one for each new value

private:
    Value value;
    std::tuple<Causes...> causes;
    unsigned age = 0;
};

}  // namespace Engine
