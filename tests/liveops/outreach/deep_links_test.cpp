/*
 * Checks how a link is split into domain, path and parameters, and how DeepLinkSystem passes it
 * on. Links from onOpenUrl wait until the game has booted and comes to the foreground. Then each
 * goes to the first handler registered for its domain, and is logged even if there is none.
 */
#include "analytics/events/RecordingAnalytics.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "foundation/log/recorded_log.h"
#include "liveops/outreach/DeepLink.h"
#include "liveops/outreach/DeepLinks.h"
#include "persistence/device/ActivityManager.h"

#include <gtest/gtest.h>

// The parts of a link, as "domain|a,b,|name=value,".
static std::string Meaning(std::string_view text) {
    const auto link = DeepLink::Parse(text);
    if (!link) return "none";
    std::string meaning = link->GetDomain() + "|";
    for (const std::string& part : link->GetPath()) meaning += part + ",";
    meaning += "|";
    for (const auto& [name, value] : link->GetParameters()) meaning += name + "=" + value + ",";
    return meaning;
}

TEST(DeepLink, IsParsedIntoItsParts) {
    // User, port and fragment are dropped and the domain becomes lower case. The path is decoded,
    // so %2F separates parts like a slash, while + stays and empty parts vanish. Parameters aren't
    // decoded: they are split at the first =, sorted by name, and left out if they have no =.
    const struct {
        const char *text, *meaning;
    } cases[] = {
        {"game://engagement-reward/abc123", "engagement-reward|abc123,|"},
        {"game://shop", "shop||"},
        {"game://me@Shop:80/a//b/#top", "shop|a,b,|"},
        {"game://shop/a%20b+c%2Fd", "shop|a b+c,d,|"},
        {"game://shop?a=1&b&c=x=y&=v&d=%20", "shop||=v,a=1,c=x=y,d=%20,"},
        {"game://shop/?", "shop||"},
        {"shop/today", "none"},
        {"://shop", "none"},
        {"game:shop", "none"},
        {"game:///today", "none"},
        {"", "none"},
    };
    for (const auto& [text, meaning] : cases) EXPECT_EQ(Meaning(text), meaning) << text;
}

TEST(DeepLinks, ReachTheFirstHandlerOfTheirDomainOnce) {
    struct Handler : IDeepLinkHandler {
        std::string GetDomain() const override { return "shop"; }
        void Handle(const DeepLink& link) override { heard += link.GetPath().at(0) + " "; }
        std::string heard;
    } first, second;
    RecordingAnalytics analytics{AddDeepLinkEvents};
    FakeLifeCycle lifeCycle;
    DeepLinkSystem links{lifeCycle, analytics};
    links.deepLinkHandlersRegistry.Add(first);
    links.deepLinkHandlersRegistry.Add(second);
    const auto open = [](const char* link) { ActivityManager::Message("onOpenUrl", link); };

    open("game://shop/start");
    EXPECT_EQ(first.heard, "") << "the game is still starting";
    lifeCycle.BootWasCompleted();
    lifeCycle.ApplicationWillEnterForeground.Raise();
    open("game://shop/later");
    open("game://nowhere/at/all");
    // start was delivered by the first return to the foreground and must not be heard again at
    // this second one.
    lifeCycle.ApplicationWillEnterForeground.Raise();
    EXPECT_EQ(first.heard, "start later ");
    EXPECT_EQ(second.heard, "");
    EXPECT_EQ(analytics.Text(),
              "deepLink deepLinkUrl=game://shop/start hasHandler=true\n"
              "deepLink deepLinkUrl=game://shop/later hasHandler=true\n"
              "deepLink deepLinkUrl=game://nowhere/at/all hasHandler=false\n");

    // A handler of internal links gets them at once, without waiting for the foreground, and they
    // aren't logged as events.
    struct OwnLinks : Handler {
        std::string GetDomain() const override { return "notice"; }
        bool HandlesInternalLinks() const override { return true; }
    } own;
    links.deepLinkHandlersRegistry.Add(own);
    open("game://notice/lives");
    EXPECT_EQ(own.heard, "lives ");
    EXPECT_EQ(analytics.Text(), "") << "no player came by a link";

    RecordedLog log;
    // A text that can't be parsed ends as a line in the log, with no event.
    open("nonsense");
    lifeCycle.ApplicationWillEnterForeground.Raise();
    EXPECT_TRUE(log.Take().contains("\"nonsense\" is not a link"));
    EXPECT_EQ(analytics.Text(), "");
}
