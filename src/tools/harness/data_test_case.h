// One case of a tester: its action, then its photographs, each held against the one that the test server keeps.
#pragma once

#include "engine/http/http.h"
#include "tools/harness/component_tester.h"
#include "tools/harness/photographs.h"

namespace Kelmo::TDD {

class ComponentTesterV2::DataTestCase : public RefTarget {
public:
    DataTestCase(ComponentTesterV2& ctx, TestNode node) : ctx(ctx), node(std::move(node)) {}

    void Run();

private:
    float Delay() const;
    Routine TestScreenshot(float delay);
    Routine WaitForResolution(Vec2 size);
    Routine Photograph(std::string variation);
    void Judge(const Bitmap& photograph, const std::string& name, const std::string& url, const HttpReply& reference);
    void KeepEvidence(const Bitmap& photograph, const std::string& name, const Bitmap& reference, const Comparison&);

    ComponentTesterV2& ctx;  // nothing is run once it has gone
    const TestNode node;
};

}  // namespace Kelmo::TDD
