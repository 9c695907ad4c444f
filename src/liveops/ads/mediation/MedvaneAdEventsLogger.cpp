#include "MedvaneAdEventsLogger.h"

#include "MedvaneLog.h"
#include "engine/panels/panels.h"

#include <algorithm>

namespace {
const std::string separator(72, '-');

enum class MessageLayout { MessageOnly, Titled, WithAdInfo, Impression };

struct LoggedEvent {
    MedvaneEventKind kind;
    MessageLayout layout;
    const char *title, *message;  // {0} and {1} are an error, {2} to {4} a reward, {5} a segment
};

constexpr auto video = "Rewarded Video", interstitial = "Interstitial";
using enum MedvaneEventKind;
constexpr LoggedEvent loggedEvents[] = {
    {SdkInitializationCompleted, MessageLayout::MessageOnly, "",
     "Medvane got SdkInitializationCompletedEvent"},
    {ImpressionDataReady, MessageLayout::Impression, "", ""},
    {RewardedVideoAdOpened, MessageLayout::WithAdInfo, video, "RewardedVideo Opened"},
    {RewardedVideoAdClosed, MessageLayout::WithAdInfo, video, "RewardedVideo Closed"},
    {RewardedVideoAdAvailable, MessageLayout::WithAdInfo, video, "RewardedVideo Available"},
    {RewardedVideoAdUnavailable, MessageLayout::Titled, video, "RewardedVideo Unavailable"},
    {RewardedVideoAdShowFailed, MessageLayout::WithAdInfo, video,
     "Rewarded Video Show Error! Code: {0} - Description: {1}"},
    {RewardedVideoAdRewarded, MessageLayout::WithAdInfo, video,
     "RewardedVideo Reward! RewardPlacement: {2} RewardName: {3} RewardAmount: {4}"},
    {RewardedVideoAdClicked, MessageLayout::WithAdInfo, video,
     "RewardedVideo Clicked! RewardPlacement: {2} RewardName: {3} RewardAmount: {4}"},
    {InterstitialAdReady, MessageLayout::WithAdInfo, interstitial,
     "Interstitial ad ready to be shown"},
    {InterstitialAdLoadFailed, MessageLayout::Titled, interstitial,
     "Interstitial Load Error! Code: {0} - Description: {1}"},
    {InterstitialAdOpened, MessageLayout::WithAdInfo, interstitial, "Interstitial Opened"},
    {InterstitialAdClicked, MessageLayout::WithAdInfo, interstitial, "Interstitial Clicked"},
    {InterstitialAdShowSucceeded, MessageLayout::WithAdInfo, interstitial, "Interstitial Shown"},
    {InterstitialAdShowFailed, MessageLayout::WithAdInfo, interstitial,
     "Interstitial Show Error! Code: {0} - Description: {1}"},
    {InterstitialAdClosed, MessageLayout::WithAdInfo, interstitial, "Interstitial Closed"},
    {SegmentReceived, MessageLayout::Titled, "MedvaneMediation Segment", "{5}"},
};

std::string TextOr(const auto& number) { return number ? Format("{0}", *number) : ""; }

std::string ImpressionText(const MedvaneAd& ad) {
    std::string text = "####### [IMPRESSION] #######\n|" + separator + "\n";
    const std::pair<const char*, std::string> rows[] = {
        {"AB: ", ad.ab},
        {"Country: ", ad.country},
        {"Placement: ", ad.placement},
        {"Precision: ", ad.precision},
        {"Revenue: ", TextOr(ad.revenue)},
        {"AdNetwork: ", ad.adNetwork},
        {"AdUnit: ", ad.adUnit},
        {"AllData: ", ad.allData},
        {"AuctionId: ", ad.auctionId},
        {"ConversionValue: ", TextOr(ad.conversionValue)},
        {"InstanceId: ", ad.instanceId},
        {"InstanceName: ", ad.instanceName},
        {"LifetimeRevenue: ", TextOr(ad.lifetimeRevenue)},
        {"SegmentName: ", ad.segmentName},
    };
    for (const auto& [label, value] : rows) text += "|" + (label + value) + "\n";
    return text + "|" + separator + "\n";
}

std::string AdInfoText(const MedvaneAd& ad) {
    return Format("\n\nA/B: {0}\nCountry: {1}\nRevenue: {2}\nAd Network: {3}\nAd Unit: {4}", ad.ab,
                  ad.country, TextOr(ad.revenue), ad.adNetwork, ad.adUnit);
}
}  // namespace

std::string MedvaneAdEventsLogger::TextOf(const MedvaneEvent& event) {
    const auto* const logged = std::ranges::find(loggedEvents, event.kind, &LoggedEvent::kind);
    if (logged == std::end(loggedEvents)) return "";
    if (logged->layout == MessageLayout::Impression) return ImpressionText(event.ad);
    const std::string message = Format(logged->message, event.error.code, event.error.description,
                                       event.reward.placementName, event.reward.rewardName,
                                       event.reward.rewardAmount, event.segment);
    if (logged->layout == MessageLayout::MessageOnly || message.empty()) return message;
    return Format("####### [{0}] #######\n{1}\n{2}{3}\n{1}", logged->title, separator, message,
                  logged->layout == MessageLayout::WithAdInfo ? AdInfoText(event.ad) : "");
}

MedvaneAdEventsLogger::MedvaneAdEventsLogger(MedvaneEvents& events)
    : eventReceived_(events.EventReceived.Connect([this](const MedvaneEvent& event) {
          if (!isOn_ || !Log::IsEnabled()) return;
          if (const std::string text = TextOf(event); !text.empty())
              Log::Debug(medvaneLog, "{0}", text);
      })),
      panel_(Panels::Add("Ads from outside", [this] { Panels::Switch("Log all events", isOn_); })) {
}
