// Looks at the screen as a person would, and says what is broken there.
//
//     EXPECT_EQ(Eye(app.stage).Complaints(), "");
//
// Other tests read texts and tap buttons whatever these look like. It is no complaint that something lies behind a
// veil, scrolls into sight or is covered only until the next tap. Where something moves, it looks again a little later:
//
//     EXPECT_EQ(Eye(app.stage, [&] { app.Step(60); }).Complaints(), "");
#pragma once

#include "testing/sketch.h"

namespace Kelmo {

class Eye {
public:
    explicit Eye(Stage&);
    Eye(Stage&, const std::function<void()>& wait);  // forgets what has passed by then, such as a bubble before a text

    struct Flaw {
        std::string kind, who, what;
        Rect place;  // in pixels of the picture, from the lower left
        Rect cover;  // of what hides it
    };
    std::vector<Flaw> flaws;

    std::string Complaints() const;  // a line each
    Bitmap Picture() const;          // of the screen, with a frame around each flaw

private:
    using Writing = Sketch::Writing;
    using Button = Sketch::Button;

    void ForgetWhatPassed(const Eye& later);
    bool IsOutline(const Writing&) const;
    void Read(const Writing&);
    void FindLostLetters(const Writing&);
    void FindCutWords(const Writing&);
    void Compare(const Writing&, const Writing&);
    void Regard(const Button&);
    void CompareWithKin(const Button&);
    bool IsBlank(const Button&) const;
    float ShareInSight(const Button&) const;
    void Complain(const char* kind, const Node&, const Rect& place, std::string what, const Node* cover = nullptr);

    const Sketch sketch;
};

}  // namespace Kelmo
