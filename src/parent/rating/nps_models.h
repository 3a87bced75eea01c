// The question how likely a parent is to recommend the app, from 0 to 10.
#pragma once

#include "net/data/data_spec.h"
#include "net/request/requests.h"

namespace Kelmo {

namespace NPSSignals {
inline constexpr Command<> cmd_DisplayModal{"cmd://nps/display-modal"};
inline constexpr Command<int> cmd_ButtonClicked{"cmd://nps/rating/button-clicked"};  // the rating
inline constexpr Command<> cmd_CloseButtonClicked{"cmd://nps/rating/close-button-clicked"};
inline constexpr Command<> cmd_Submit{"cmd://nps/rating/submit"};
inline constexpr Command<> cmd_ResponseReceived{"cmd://nps/rating/response-received"};
inline constexpr Command<> cmd_NoResponse{"cmd://nps/rating/no-response"};
}  // namespace NPSSignals

class NPSActions : public Object {
    DESCRIBED
public:
    Ref<ApiAction> modal_seen, response, no_response;
};

class NPSModal : public Object {
    DESCRIBED
public:
    std::string rating_text;
};

class NPSActionModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "NPSModal";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    Ref<NPSActions> actions;
    Ref<NPSModal> modal;
};

class NPSResponseModel : public Object {
    DESCRIBED
public:
    Ref<ApiAction> next_step;  // a page for the browser
};

}  // namespace Kelmo
