#include "social/friends/friend_search_block.h"

#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "social/friends/friends_signal.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(FriendSearchBlock,
    inject<&T::babel>(),
    child<&T::txtSearchField>(), child<&T::btnSearch>(), child<&T::btnClearSearch>(),
    child<&T::txtErrorMessageContainer>("error"), child<&T::txtErrorMessage>(), child<&T::txtMessage>(),
    on<&T::OnFriendSearchTerms>(FriendsSignal::cmd_Friends_Search_Terms),
    on<&T::OnFriendSearchClean>(FriendsSignal::cmd_Friends_Search_Clear),
    on<&T::OnSearchErrors>(FriendsSignal::cmd_Friends_Search_Error_Message))

void FriendSearchBlock::AfterAwake() {
    txtSearchField->changed.Add(*this, [this](const std::string&) { InputChanged(); });
    txtSearchField->ended.Add(*this, [this](const std::string&, InputField::End end) {
        if (end == InputField::End::Done) OnFriendSearchTerms();
    });
}

void FriendSearchBlock::OnEnabled() {
    btnSearch->ApplyModel(ButtonFor(babel->GetText("Search"), FriendsSignal::cmd_Friends_Search_Terms));
}

void FriendSearchBlock::OnFriendSearchTerms() {
    constexpr std::size_t shortest = 3;
    if (Utf16Length(txtSearchField->Value()) < shortest)
        return OnSearchErrors(babel->GetText("3 or more characters are needed for a succesfull search."));
    txtErrorMessageContainer->SetActive(false);
    bus->Publish(FriendsSignal::cmd_Friends_Search_Search, txtSearchField->Value());
}

void FriendSearchBlock::OnFriendSearchClean() {
    txtSearchField->SetValue("");
    InputChanged();
}

void FriendSearchBlock::OnSearchErrors(const std::string& message) {
    txtErrorMessage->text = message;
    txtErrorMessageContainer->SetActive(true);
}

}  // namespace Kelmo
