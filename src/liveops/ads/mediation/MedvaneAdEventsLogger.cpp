#include "MedvaneAdEventsLogger.h"

#include "MedvaneLog.h"
#include "engine/panels/panels.h"

#include <algorithm>

namespace {
const std::string rule(72, '-');

enum class Layout { MessageOnly, Titled, WithAdInfo, Impression };

struct LoggedEvent {
    MedvaneEventKind kind;
    Layout layout;
    const char *title, *message;  // {0} and {1} are an error, {2} to {4} a reward, {5} a segment
};

constexpr auto video = "Rewarded Video", interstitial = "Interstitial";
using enum MedvaneEventKind;
constexpr LoggedEvent loggedEvents[] = {
    {SdkInitializationCompleted, Layout::MessageOnly, "",
     "Medvane got SdkInitializationCompletedEvent"},
    {ImpressionDataReady, Layout::Impression, "", ""},
    {RewardedVideoAdOpened, Layout::WithAdInfo, video, "RewardedVideo Opened"},
    {RewardedVideoAdClosed, Layout::WithAdInfo, video, "RewardedVideo Closed"},
    {RewardedVideoAdAvailable, Layout::WithAdInfo, video, "RewardedVideo Available"},
    {RewardedVideoAdUnavailable, Layout::Titled, video, "RewardedVideo Unavailable"},
    {RewardedVideoAdShowFailed, Layout::WithAdInfo, video,
     "Rewarded Video Show Error! Code: {0} - Description: {1}"},
    {RewardedVideoAdRewarded, Layout::WithAdInfo, video,
     "RewardedVideo Reward! RewardPlacement: {2} RewardName: {3} RewardAmount: {4}"},
    {RewardedVideoAdClicked, Layout::WithAdInfo, video,
     "RewardedVideo Clicked! RewardPlacement: {2} RewardName: {3} RewardAmount: {4}"},
    {InterstitialAdReady, Layout::WithAdInfo, interstitial, "Interstitial ad ready to be shown"},
    {InterstitialAdLoadFailed, Layout::Titled, interstitial,
     "Interstitial Load Error! Code: {0} - Description: {1}"},
    {InterstitialAdOpened, Layout::WithAdInfo, interstitial, "Interstitial Opened"},
    {InterstitialAdClicked, Layout::WithAdInfo, interstitial, "Interstitial Clicked"},
    {InterstitialAdShowSucceeded, Layout::WithAdInfo, interstitial, "Interstitial Shown"},
    {InterstitialAdShowFailed, Layout::WithAdInfo, interstitial,
     "Interstitial Show Error! Code: {0} - Description: {1}"},
    {InterstitialAdClosed, Layout::WithAdInfo, interstitial, "Interstitial Closed"},
    {SegmentReceived, Layout::Titled, "MedvaneMediation Segment", "{5}"},
};

std::string TextOr(const auto& number) { return number ? Format("{0}", *number) : ""; }

std::string ImpressionText(const MedvaneAd& ad) {
    std::string text = "####### [IMPRESSION] #######\n|" + rule + "\n";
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
    return text + "|" + rule + "\n";
}

std::string AdInfoText(const MedvaneAd& ad) {
    return Format("\n\nA/B: {0}\nCountry: {1}\nRevenue: {2}\nAd Network: {3}\nAd Unit: {4}", ad.ab,
                  ad.country, TextOr(ad.revenue), ad.adNetwork, ad.adUnit);
}
}  // namespace

std::string MedvaneAdEventsLogger::TextOf(const MedvaneEvent& event) {
    const auto* const logged = std::ranges::find(loggedEvents, event.kind, &LoggedEvent::kind);
    if (logged == std::end(loggedEvents)) return "";
    if (logged->layout == Layout::Impression) return ImpressionText(event.ad);
    const std::string message = Format(logged->message, event.error.code, event.error.description,
                                       event.reward.placementName, event.reward.rewardName,
                                       event.reward.rewardAmount, event.segment);
    if (logged->layout == Layout::MessageOnly || message.empty()) return message;
    return Format("####### [{0}] #######\n{1}\n{2}{3}\n{1}", logged->title, rule, message,
                  logged->layout == Layout::WithAdInfo ? AdInfoText(event.ad) : "");
}

MedvaneAdEventsLogger::MedvaneAdEventsLogger(MedvaneEvents& events)
    : heard_(events.Heard.Connect([this](const MedvaneEvent& event) {
          if (!isOn_ || !Log::Listening()) return;
          if (const std::string text = TextOf(event); !text.empty())
              Log::Debug(medvaneLog, "{0}", text);
      })),
      panel_(Panels::Add("Ads from outside", [this] { Panels::Switch("Log all events", isOn_); })) {
}
