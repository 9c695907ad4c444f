/*
 * Ties the fields of the offer records to their names in the calendar's data and in the
 * configuration. SpecialOfferMetaData nests the other records under the names of their sections,
 * and each of those lists its own fields. Records that extend LabelConfig call its Members first,
 * so the label's settings lie beside their own fields and not in a nested section.
 */
#include "SpecialOfferRecords.h"

#include "foundation/records/marks.h"

void SpecialOffersConfig::Members(MemberList& m) {
    m("GlobalCooldown", GlobalCooldown, "Seconds between two offers that open by themselves");
    m("MinimumLevel", MinimumLevel, "The level for offers that don't have one of their own");
    // The name in the configuration differs from the field's.
    m("FeatureNotificationSettings", NotificationSettings);
}

std::string ToText(const LabelColour& colour) { return ToText(colour.value); }

bool FromText(std::string_view text, LabelColour& colour) {
    // A failed read may have changed part of the colour, so it's reset to 0, 0, 0, 0. The result
    // is true even then, which keeps the reader from rejecting the record.
    if (!FromText(text, colour.value)) colour = {};
    return true;
}

void LabelConfig::Members(MemberList& m) {
    m("OverrideColor", OverrideColor);
    m("LabelColor", LabelColor);
    m("OverrideStrokeColor", OverrideStrokeColor);
    m("StrokeColor", StrokeColor);
    m("EnableShadow", EnableShadow);
    m("ShadowColor", ShadowColor);
}

void SpecialOfferOverview::Members(MemberList& m) {
    // Some names begin with a small letter and others with a capital. They have to match the data,
    // so don't make them uniform.
    m("analyticsId", AnalyticsId);
    m("notificationDisplayName", NotificationDisplayName, Mark::SourceText);
    m("levelRequired", LevelRequired);
    m("priority", Priority);
    m("SpecialOfferType", SpecialOfferType);
    m("SpecialOfferTemplate", SpecialOfferTemplate);
    m("ShowDismissButton", ShowDismissButton);
    m("textureURL", TextureURL);
    m("buttonTextureURL", ButtonTextureURL);
}

void SpecialOfferNewPrice::Members(MemberList& m) {
    LabelConfig::Members(m);
    m("IapPriceNow", IapPriceNow);
    // The price is kept as text, so a bad number gets through here and is only reported by the
    // offer's validation.
    m("CoinPriceNow", CoinPriceNow);
}

void SpecialOfferOldPrice::Members(MemberList& m) {
    LabelConfig::Members(m);
    m("IapPriceBefore", IapPriceBefore);
    m("CoinPriceBefore", CoinPriceBefore);
    m("CoinPriceBeforeAsIAP", CoinPriceBeforeAsIAP);
}

void SpecialOfferDiscount::Members(MemberList& m) {
    LabelConfig::Members(m);
    m("PriceReduction", PriceReduction);
}

void SpecialOfferLabel::Members(MemberList& m) {
    LabelConfig::Members(m);
    m("ShowLabel", ShowLabel);
}

void SpecialOfferPurchaseCount::Members(MemberList& m) {
    LabelConfig::Members(m);
    m("Amount", Amount);
}

void SpecialOfferRewards::Members(MemberList& m) {
    m("automaticRewardLayout", AutomaticRewardLayout);
    m("reward", Reward);
}

void SpecialOfferMetaData::Members(MemberList& m) {
    m("Overview", Overview);
    m("NewPrice", NewPrice);
    m("OldPrice", OldPrice);
    m("Discount", Discount);
    // Timer and BuyNow have the same type, and only these names tell them apart.
    m("Timer", Timer);
    m("BuyNow", BuyNow);
    m("PurchaseCount", PurchaseCount);
    m("Rewards", Rewards);
}
