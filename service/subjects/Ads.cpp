// Plays the part of an ad company. By default it has no ads, so players see the town's own videos.
// With Service.Ads it can also show ads, or fail in the ways that real companies do.
#include "engine/files/roots.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "liveops/ads/mediation/AdMessages.h"
#include "liveops/ads/places/ClientAdContextStrings.h"
#include "persistence/store/InstallationSecrets.h"
#include "service/Page.h"
#include "service/Subject.h"

#include <algorithm>

namespace {
// Stored as numbers, so add new moods at the end.
NAMED_ENUM(AdMood,
           none,    // there are no ads
           films,   // shows the town's videos
           capped,  // refuses, because this place has already shown enough
           broken,  // fails before the ad opens
           silent,  // never reports that an ad has closed
           twice)   // repeats every report a second later

constexpr std::string_view countriesWithConsent[] = {"DK"};  // they require consent to ads
constexpr int cappedError = 526, noAdError = 509, openError = 524;

// ---------------------------------------------------------------- moods
// The entry for "" is the mood of all places without one of their own.
std::map<std::string, AdMood> MoodsIn(Database& data) {
    std::map<std::string, AdMood> moods{{"", AdMood::none}};
    for (const Row& row : data.Query("SELECT place, mood FROM ad_moods"))
        moods[row[0].Text()] = AdMood(row[1].Integer());
    return moods;
}

AdMood MoodAt(const std::map<std::string, AdMood>& moods, const std::string& place) {
    const auto found = moods.find(place);
    return found == moods.end() ? moods.at("") : found->second;
}

Outcome SetMood(Database& data, AdMood mood, const std::string& place) {
    if (place.empty()) data.Execute("DELETE FROM ad_moods");
    data.Execute("INSERT OR REPLACE INTO ad_moods VALUES (?, ?)", place, int(mood));
    return "";
}

// ---------------------------------------------------------------- requests
AdsResponse Refused(int code, const char* why) { return {.error = {code, why}}; }

MedvaneAd NewAd(const AdsRequest& asked, std::int64_t number) {
    return {.auctionId = Format("ad-{0}", number),
            .adUnit = asked.isInterstitial ? "Interstitial" : "Rewarded Video",
            .adNetwork = "Town",
            .instanceName = "Harbour",
            .instanceId = "1",
            .ab = "A",
            .country = "Town",
            .segmentName = "everybody",
            .revenue = 0.01,
            .placement = asked.placement,
            .precision = "BID",
            .lifetimeRevenue = 0.01 * double(number)};
}

std::int64_t NextAdNumber(Database& data) {
    return data.Query("SELECT coalesce(sum(count), 0) FROM ads_asked")[0][0].Integer() + 1;
}

AdsResponse Load(const AdsRequest& asked, Database& data) {
    const std::map<std::string, AdMood> moods = MoodsIn(data);
    if (std::ranges::all_of(moods, [](const auto& one) { return one.second == AdMood::none; }))
        return Refused(noAdError, "There is no ad");
    AdsResponse answer{.ad = NewAd(asked, NextAdNumber(data))};
    for (const auto& [place, mood] : moods) {
        answer.capped[place] = mood == AdMood::none || mood == AdMood::capped;
        answer.tellsTwice |= mood == AdMood::twice;
    }
    return answer;
}

AdsResponse Show(const AdsRequest& asked, Database& data) {
    const AdMood mood = MoodAt(MoodsIn(data), asked.placement);
    if (mood == AdMood::none || asked.auctionId.empty())
        return Refused(noAdError, "There is no ad");
    if (mood == AdMood::capped) return Refused(cappedError, "This place has shown enough ads");
    if (mood == AdMood::broken) return Refused(openError, "The ad can't be opened");
    const std::int64_t number = NextAdNumber(data);
    AdsResponse answer{.ad = NewAd(asked, number),
                       .film = int(number),
                       .staysSilent = mood == AdMood::silent,
                       .tellsTwice = mood == AdMood::twice};
    answer.ad.auctionId = asked.auctionId;
    return answer;
}

void CountRequest(const char* what, const AdsRequest& asked, const AdsResponse& answer,
                  Database& data) {
    data.Execute(
        "INSERT INTO ads_asked VALUES (?, ?, ?, ?, 1) ON CONFLICT DO UPDATE SET count = count + "
        "1",
        what, asked.placement, asked.consent, answer.error.code ? answer.error.description : "yes");
}

using AnswerAds = AdsResponse (*)(const AdsRequest& asked, Database& data);

// Refuses requests without the game's key.
void AddAdsPath(Subject& subject, const char* what, AnswerAds answer) {
    subject.Post(std::string("/ads/") + what,
                 [what, answer, configuration = fileRoots.configuration](
                     const ServiceRequest& request, Database& data) -> ServiceAnswer {
                     const auto asked =
                         JsonSerializer::Decode<AdsRequest>(request.body, JsonSerializer::Strict);
                     const auto secrets = InstallationSecrets::Read(configuration);
                     if (!asked) return {400, asked.error()};
                     if (!secrets || secrets->MEDVANE_APP_KEY.empty() ||
                         asked->appKey != secrets->MEDVANE_APP_KEY)
                         return {403, "The key is wrong"};
                     const AdsResponse told = answer(*asked, data);
                     CountRequest(what, *asked, told, data);
                     return {200, JsonSerializer::Encode(told), "application/json"};
                 });
}

// ---------------------------------------------------------------- the page
void ShowAds(Page& page, Database& data) {
    page.Title("Outside ads");
    for (const auto& [place, mood] : MoodsIn(data))
        page.Text(
            Format("{0}: {1}", place.empty() ? "Everywhere else" : place, NameOfChoice(mood)));
    page.Action("Ads");
    std::vector<std::vector<std::string>> rows;
    for (const Row& row : data.Query("SELECT what, place, consent, answer, count FROM ads_asked "
                                     "ORDER BY what, place"))
        rows.push_back({row[0].Text(), row[1].Text(), row[2].Integer() ? "yes" : "no",
                        row[3].Text(), row[4].AsText()});
    if (!rows.empty()) page.Table({"request", "place", "personalised", "answer", "times"}, rows);
}
}  // namespace

void AddAds(Subject& subject) {
    subject.CreateTable("ad_moods", "place TEXT PRIMARY KEY, mood INT");
    subject.CreateTable("ads_asked",
                        "what TEXT, place TEXT, consent INT, answer TEXT, count INT, "
                        "PRIMARY KEY (what, place, consent, answer)");
    AddAdsPath(subject, "start", [](const AdsRequest& asked, Database&) {
        return AdsResponse{.ad = NewAd(asked, 0)};
    });
    AddAdsPath(subject, "load", Load);
    AddAdsPath(subject, "show", Show);
    subject.Get("/ads/consent", [](const ServiceRequest& request, Database&) -> ServiceAnswer {
        const bool required = std::ranges::find(countriesWithConsent, request.Field("country")) !=
                              std::end(countriesWithConsent);
        return {200, Format("{{\"required\":{0}}}", required ? "true" : "false"),
                "application/json"};
    });
    subject.ActionForAll("Ads", "Sets how the ad company behaves, everywhere or at one place",
                         {{"mood",
                           [] {
                               return std::vector<std::string>{"none",   "films",  "capped",
                                                               "broken", "silent", "twice"};
                           }},
                          {"place", GetNonEmptyConstStringValues<ClientAdContextStrings>}},
                         [](const Caller& caller, AdMood mood, std::optional<std::string> place) {
                             return SetMood(caller.data, mood, place.value_or(""));
                         });
    subject.ShowOnPage(ShowAds);
}
