// What the calendar says of a special offer, and the settings that all of them share.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/records/members.h"
#include "foundation/values/colour.h"
#include "liveops/features/FeatureHandlerFaces.h"

// What an offer costs: money, coins or nothing.
NAMED_ENUM(SpecialOfferTypeEnum, IAP, Coins, Free)
// Where the price stands in its view.
NAMED_ENUM(SpecialOfferTemplate, PricePositionToTheRight, PricePositionOnBuyButton)

// The section "SpecialOffersConfig" of the configuration.
struct SpecialOffersConfig {
    int GlobalCooldown = 0;  // seconds between two offers that come by themselves
    int MinimumLevel = 0;    // for those that name none; counted from 1
    std::optional<FeatureNotificationSettings> NotificationSettings;

    void Members(MemberList& m);
};

// What can't be read is transparent: a misspelt colour mustn't cost the offer.
struct LabelColour {
    Colour value{0, 0, 0, 0};
};
std::string ToText(const LabelColour& colour);
bool FromText(std::string_view text, LabelColour& colour);

// How a label of the view differs from the one in its template.
struct LabelConfig {
    bool OverrideColor = false, OverrideStrokeColor = false, EnableShadow = false;
    LabelColour LabelColor, StrokeColor, ShadowColor;

    void Members(MemberList& m);
};

struct SpecialOfferOverview {
    std::string AnalyticsId;
    std::string NotificationDisplayName;  // the title of the view, too
    int LevelRequired = 0;                // counted from 1; below that MinimumLevel holds
    int Priority = 0;                     // the highest one begins first
    SpecialOfferTypeEnum SpecialOfferType = SpecialOfferTypeEnum::IAP;
    ::SpecialOfferTemplate SpecialOfferTemplate = ::SpecialOfferTemplate::PricePositionToTheRight;
    bool ShowDismissButton = false;
    std::string TextureURL, ButtonTextureURL;

    void Members(MemberList& m);
};

struct SpecialOfferNewPrice : LabelConfig {
    std::string IapPriceNow;   // the key of a product: "coins3"
    std::string CoinPriceNow;  // a number
    void Members(MemberList& m);
};

struct SpecialOfferOldPrice : LabelConfig {
    std::string IapPriceBefore, CoinPriceBefore;
    std::string CoinPriceBeforeAsIAP;  // for coins, but what it has cost is money
    void Members(MemberList& m);
};

struct SpecialOfferDiscount : LabelConfig {
    std::string PriceReduction;  // in per cent, without the sign
    void Members(MemberList& m);
};

// Of the clock, and of what is written on the button.
struct SpecialOfferLabel : LabelConfig {
    bool ShowLabel = false;
    void Members(MemberList& m);
};

struct SpecialOfferPurchaseCount : LabelConfig {
    int Amount = 0;  // below 1: once
    void Members(MemberList& m);
};

struct SpecialOfferRewards {
    bool AutomaticRewardLayout = true;
    std::vector<GameItemAmount> Reward;
    void Members(MemberList& m);
};

// Its "TextureURL" outside of the overview is for programs that are older than this one.
struct SpecialOfferMetaData {
    SpecialOfferOverview Overview;
    SpecialOfferNewPrice NewPrice;
    SpecialOfferOldPrice OldPrice;
    SpecialOfferDiscount Discount;
    SpecialOfferLabel Timer, BuyNow;
    SpecialOfferPurchaseCount PurchaseCount;
    SpecialOfferRewards Rewards;

    void Members(MemberList& m);
};
