// Hears one command of a bus, with all that came along.
//
//     const auto routes = Make<Ear>(*app.bus, ScreenStackSignals::cmd_LoadScreen);
//     EXPECT_EQ(routes->heard.size(), 2u);
//     EXPECT_EQ(routes->Last<Ref<Route>>()->route->href_type, "Shop");
#pragma once

#include "core/bus.h"

#include <vector>

namespace Kelmo {

class Ear : public Object {
public:
    Ear(Bus& bus, std::string_view command)
        : handler{.role = Engine::Role::Handler, .text = command, .handle = Hear},
          info{.name = "Ear", .members = {&handler, 1}} {
        bus.Register(*this);
    }
    const Engine::ClassInfo& Class() const override { return info; }

    template <class T>
    T Last() const { return heard.empty() ? T() : heard.back().As<T>(); }

    std::vector<Payload> heard;

private:
    static void Hear(Object& self, const Payload& payload) { static_cast<Ear&>(self).heard.push_back(payload); }

    const Engine::Member handler;
    const Engine::ClassInfo info;
};

}  // namespace Kelmo
