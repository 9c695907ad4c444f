#include "cloud/login/CancelSignin.h"
#include "cloud/signin/SigninBrowser.h"
#include "ui/views/canvas/canvas_views.h"

void RegisterLoginClasses();

TEST_F(CanvasViewsTest, ReturnPromptStaysWhileTheGameWaitsForTheBrowser) {
    RegisterLoginClasses();
    files["Login/WayBackView"] = "{ Canvas: {}, WayBackView: {} }";
    SigninBrowser browser;
    const CancelSigninController controller(browser, framework.viewPresentation);
    const auto shown = [this] {
        for (int i = 0; i < 5; ++i) Frame();
        return tree.Root().FindBelow<WayBackView>();
    };
    auto visit = std::make_shared<BrowserSignin>();
    browser.Opened.Raise(visit);
    ASSERT_TRUE(shown());
    visit.reset();
    EXPECT_FALSE(shown()) << "the player has answered";

    visit = std::make_shared<BrowserSignin>();
    browser.Opened.Raise(visit);
    ASSERT_TRUE(shown());
    EXPECT_FALSE(visit->isCancelled);
    shown()->CancelClicked.Raise();
    EXPECT_FALSE(shown());
    EXPECT_TRUE(visit->isCancelled);
}
