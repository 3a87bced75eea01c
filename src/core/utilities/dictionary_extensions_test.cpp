#include "core/utilities/dictionary_extensions.h"

#include <gtest/gtest.h>

#include <set>

namespace Kelmo {
namespace {

TEST(DictionaryExtensions, ShuffleIntoEveryOrder) {
    const std::map<int, char> letters{{1, 'a'}, {2, 'b'}, {3, 'c'}};
    std::set<std::vector<std::pair<int, char>>> orders;
    for (int i = 0; i < 200; ++i) orders.insert(DictionaryExtensions::Shuffle(letters));
    EXPECT_EQ(orders.size(), 6u);
}

}  // namespace
}  // namespace Kelmo
