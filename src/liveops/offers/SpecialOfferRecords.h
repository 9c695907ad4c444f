// The calendar's data about a special offer, and the settings that all offers share.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/records/members.h"
#include "foundation/values/colour.h"
#include "liveops/features/FeatureHandlerInterfaces.h"

// What an offer costs: money, coins or nothing.
NAMED_ENUM(SpecialOfferTypeEnum, IAP, Coins, Free)
// Where the view shows the price.
NAMED_ENUM(SpecialOfferTemplate, PricePositionToTheRight, PricePositionOnBuyButton)

// The "SpecialOffersConfig" section of the configuration.
struct SpecialOffersConfig {
    int GlobalCooldown = 0;  // seconds after an offer was opened until one opens by itself
    int MinimumLevel = 0;    // for offers without a level of their own; counted from 1
    std::optional<FeatureNotificationSettings> NotificationSettings;

    void Members(MemberList& m);
};

// A colour that can't be read becomes transparent, so that a typo doesn't make the whole offer
// invalid.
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
    std::string NotificationDisplayName;  // also the title of the view
    int LevelRequired = 0;                // counted from 1; below that, MinimumLevel applies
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
    // The key of a product. An offer for coins shows that product's price as its old price.
    std::string CoinPriceBeforeAsIAP;
    void Members(MemberList& m);
};

struct SpecialOfferDiscount : LabelConfig {
    std::string PriceReduction;  // a percentage, without "%"
    void Members(MemberList& m);
};

// For the clock, and for the text on the buy button.
struct SpecialOfferLabel : LabelConfig {
    bool ShowLabel = false;
    void Members(MemberList& m);
};

struct SpecialOfferPurchaseCount : LabelConfig {
    int Amount = 0;  // below 1 means once
    void Members(MemberList& m);
};

struct SpecialOfferRewards {
    bool AutomaticRewardLayout = true;
    std::vector<GameItemAmount> Reward;
    void Members(MemberList& m);
};

// A "TextureURL" outside the overview is ignored: it's for older versions of the game.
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
