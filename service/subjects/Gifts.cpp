// Presents that players get by a link. Only the first device that claims one gets it.
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/OutreachRecords.h"
#include "foundation/text/format.h"
#include "service/Catalogue.h"
#include "service/Page.h"
#include "service/Subject.h"

namespace {
std::string LinkTo(const std::string& gift) { return "harbour-tailor://engagement-reward/" + gift; }

// Unknown presents can't be claimed. The device that has claimed one may do so again, because the
// first answer may not have arrived.
Reply<EngagementRewardGetResult> DescribeGift(const Caller& caller,
                                              const EngagementRewardGetParameters& asked) {
    EngagementRewardDTO gift{.RewardId = asked.RewardId.value_or(""), .CanClaim = false};
    const auto known =
        caller.data.Query("SELECT items, device FROM gifts WHERE id = ?", gift.RewardId);
    if (known.empty()) return EngagementRewardGetResult{gift};
    gift.CampaignId = gift.RewardId;
    gift.Network = "link";
    gift.ClaimedByDeviceId = known[0][1].Text();
    gift.CanClaim = gift.ClaimedByDeviceId.empty() || gift.ClaimedByDeviceId == caller.device;
    gift.Prizes.emplace();
    for (const GameItemAmount& item :
         ReadItems(known[0][0].Text()).value_or(std::vector<GameItemAmount>()))
        gift.Prizes->push_back({item.amount, item.id.domain, item.id.item});
    return EngagementRewardGetResult{gift};
}

Reply<EngagementRewardClaimResult> ClaimGift(const Caller& caller,
                                             const EngagementRewardClaimParameters& asked) {
    const int claimed = caller.data.Execute(
        "UPDATE gifts SET device = ?, claimed = ? WHERE id = ? AND device IN ('', ?)",
        caller.device, caller.now, asked.RewardId.value_or(""), caller.device);
    return EngagementRewardClaimResult{claimed > 0};
}

Outcome MakeGift(const Caller& caller, const std::string& id, const std::string& items) {
    if (!IsPresentId(id))
        return std::unexpected("The id must have 1 to 64 letters, digits, - and _");
    const auto gifts = Catalogue::ReadGifts(items);
    if (!gifts) return std::unexpected(gifts.error());
    // The catalogue also has things that aren't items. Only customer support can give those.
    for (const GameItemAmount& gift : *gifts)
        if (gift.id.domain.empty() || gift.id.domain == "SeasonPass")
            return std::unexpected(
                Format("Only customer support can send \"{0}\"", ToText(gift.id)));
    if (!caller.data.Execute("INSERT OR IGNORE INTO gifts VALUES (?, ?, '', 0)", id, items))
        return std::unexpected(Format("There is already a present \"{0}\"", id));
    return LinkTo(id);
}

void ShowGifts(Page& page, Database& data) {
    page.Title("Presents by link");
    std::vector<std::vector<std::string>> rows;
    for (const Row& row : data.Query("SELECT id, items, claimed FROM gifts ORDER BY rowid DESC"))
        rows.push_back({LinkTo(row[0].Text()), row[1].Text(),
                        row[2].Integer() ? Ago(row[2].Integer()) : "not yet"});
    if (!rows.empty()) page.Table({"link", "items", "claimed"}, rows);
    page.Action("GiftLink");
}
}  // namespace

void AddGifts(Subject& subject) {
    subject.CreateTable("gifts", "id TEXT PRIMARY KEY, items TEXT, device TEXT, claimed INT");
    subject.AddEndpoint(Endpoints::EngagementRewardGet, DescribeGift);
    subject.AddEndpoint(Endpoints::EngagementRewardClaim, ClaimGift);
    subject.ActionForAll("GiftLink",
                         "Makes a present for the first player who claims it (ID AMOUNT [ID AMOUNT "
                         "…]), and prints its link",
                         {{"id"}, {"items"}},
                         [](const Caller& caller, std::string id, RestOfLine items) {
                             return MakeGift(caller, id, items.text);
                         });
    subject.ShowOnPage(ShowGifts);
}
