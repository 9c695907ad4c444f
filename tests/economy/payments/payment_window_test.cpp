#include "economy/payments/PaymentView.h"
#include "engine/canvas/button.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"
#include "ui/views/canvas/canvas_views.h"

#include <gtest/gtest.h>

namespace {
struct PaymentWindowTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static bool registered = false;
        if (!std::exchange(registered, true)) RegisterComponent<PaymentView>("PaymentView");
    }

    PaymentWindowTest() {
        std::string buttons;
        for (const std::string name : {"Pay", "Later", "Decline", "Cancel"})
            buttons += name + R"(: { place: {}, Button: { click: ")" + name + R"(" } }, )";
        files["Store/PaymentView"] = R"({
            place: {}, Canvas: {}, PaymentView: { text: "Title", price: "Price" },
            children: { Title: { Text: {} }, Price: { Text: {} }, )" +
                                     buttons + "} }";
        asking.Start(window.ShowPayment({.Title = "500 coins", .FormattedPrice = "€0.99"}, answer));
        for (int i = 0; i < 5; ++i) Frame();
    }
    void Press(const char* button) { tree.Root().FindNodes(button).at(0)->Find<Button>()->Press(); }

    PaymentWindow window{framework.viewPresentation};
    EnumeratorResult<PaymentAnswer> answer;
    Fiber asking;
};
}  // namespace

TEST_F(PaymentWindowTest, TheFirstAnswerCounts) {
    EXPECT_TRUE(window.IsWaiting());
    EXPECT_EQ(tree.Root().FindNodes("Price").at(0)->Find<Text>()->Get(), "€0.99");
    Press("Later");
    Press("Pay");
    EXPECT_FALSE(window.IsWaiting());
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_EQ(answer.value, PaymentAnswer::Later);
    EXPECT_EQ(stack.Count(), 0);
}

TEST_F(PaymentWindowTest, ClosingTheWindowCancelsThePayment) {
    framework.viewPresentation.CloseAndDestroyView(*stack.TopView(), Animate::No);
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_EQ(answer.value, PaymentAnswer::Cancel);
    EXPECT_FALSE(window.IsWaiting());
}
