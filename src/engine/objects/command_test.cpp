#include "engine/objects/describe.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

class Fruit : public Object {
    DESCRIBED
};
DESCRIBE(Fruit)

class Apple : public Fruit {
    DESCRIBED
};
DESCRIBE(Apple, extends<Fruit>())

template <class Wanted, class... Given>
void ExpectToRead(const Given&... given) {
    static_assert((detail::isReadAs<Given, Wanted> && ...));
    for (const Payload& payload : {Payload(given)...})
        EXPECT_TRUE(payload.Find<Wanted>()) << std::string_view(TextOf(payload));
}

template <class Wanted, class... Given>
void ExpectToRefuse(const Given&... given) {
    static_assert((!detail::isReadAs<Given, Wanted> && ...));
    for (const Payload& payload : {Payload(given)...})
        EXPECT_FALSE(payload.Find<Wanted>()) << std::string_view(TextOf(payload));
}

// What compiles must not fail later.
TEST(Command, CarriesWhatItsPayloadCanBeReadAs) {
    const std::string text = "pear";
    const auto apple = Make<Apple>();
    ExpectToRead<int>(3, 3u, 'c');
    ExpectToRead<float>(3, 0.5, 0.5f);
    ExpectToRead<std::string>(text, std::string_view(text), "pear", text.c_str());
    ExpectToRead<Ref<Fruit>>(apple, Ref<Fruit>(apple));
    ExpectToRead<Ref<Object>>(apple);
    ExpectToRead<Payload>(3, text, apple);

    ExpectToRefuse<int>(true, 0.5f, text, apple);
    ExpectToRefuse<bool>(1, "yes", apple);
    ExpectToRefuse<std::string>(3, true, apple);
    ExpectToRefuse<Ref<Apple>>(Make<Fruit>(), text);
}

}  // namespace
}  // namespace Engine
