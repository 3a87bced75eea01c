// Lets the words of cards, answers or other faces look alike: all get the size of the one that needs the smallest.
// Each has to be laid out before, with the largest size that it may have.
#pragma once

#include "core/engine.h"

#include <algorithm>
#include <ranges>

namespace Kelmo {

template <class Face>
void GiveSameLetters(const std::vector<Ref<Face>>& faces) {
    const auto size = [](const Ref<Face>& face) { return face->GetFontSize(); };
    if (faces.empty()) return;
    const auto smallest = std::ranges::min(faces | std::views::transform(size));
    for (const Ref<Face>& face : faces) face->SetFontSize(smallest);
}

}  // namespace Kelmo
