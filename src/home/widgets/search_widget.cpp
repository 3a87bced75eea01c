#include "home/widgets/search_widget.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(SearchWidget,
    child<&T::searchIcon>("search"),
    on<&T::ReceiveHome>("model://student/home/model"),
    on<&T::EnableSearchBar>("cmd://search/display/searchbar"))

}  // namespace Kelmo
