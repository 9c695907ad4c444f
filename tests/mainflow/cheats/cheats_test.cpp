#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"
#include "mainflow/cheats/CheatToggleWidget.h"

#include <gtest/gtest.h>

TEST(CheatToggleWidget, ShowsWhetherItCanBePressed) {
    const struct {
        const char* state;
        bool whenOff, whenOn;
    } cases[] = {{"AlwaysInteractive", true, true},
                 {"InteractiveWhenDisabled", true, false},
                 {"InteractiveWhenEnabled", false, true},
                 {"NeverInteractive", false, false}};
    RegisterComponent<CheatToggleWidget>("CheatToggleWidget");
    for (const auto& one : cases) {
        Templates templates([&](const std::string&) {
            return std::string(
                       R"({ CheatToggleWidget: { checkmarks: ["Mark"], interactiveState: ")") +
                   one.state + R"(", interactivePivot: "Lit", nonInteractivePivot: "Grey" },
                   children: { Mark: {}, Lit: {}, Grey: {} } })";
        });
        NodeTree tree;
        Node& node = *templates.Copy("Toggle", tree.CurrentScene());
        CheatToggleWidget& toggle = *node.Find<CheatToggleWidget>();
        std::string heard;
        const Connection toggled =
            toggle.Toggled.Connect([&](bool enabled) { heard += enabled ? "on " : "off "; });
        const auto expect = [&](bool isOn, bool interactive) {
            EXPECT_EQ(node.Children()[0]->Active(), isOn) << one.state;
            EXPECT_EQ(node.Children()[1]->Active(), interactive) << one.state;
            EXPECT_EQ(node.Children()[2]->Active(), !interactive) << one.state;
        };
        toggle.Setup(false);
        expect(false, one.whenOff);
        toggle.Click();
        expect(true, one.whenOn);
        EXPECT_EQ(heard, "on ");
    }
}
