#include "SpecialOfferPrerequisites.h"

#include "SpecialOffer.h"
#include "boot/configuration/IConfigGetter.h"
#include "cloud/prerequisites/UrlCacher.h"
#include "level/next/IMainLevels.h"

static constexpr std::string_view offerIsFarAway =
                                      "Meta data not ready for prerequisites to download",
                                  picturesAreMissing = "Prerequisites Not Resolved";

SpecialOfferPrerequisitesValidator::SpecialOfferPrerequisitesValidator(
    const SpecialOfferPictureServices& services, const SpecialOffersHandler& handler)
    : s_(services),
      handler_(handler),
      provider_(services.featureManager, services.features, handler,
                [this](const SpecialOfferMetaData& metaData) { return Get(metaData); }) {
    services.prerequisites.RegisterProvider(provider_);
}

bool SpecialOfferPrerequisitesValidator::IsAllThatIsMissing(std::string_view validationInfo) {
    return validationInfo == offerIsFarAway || validationInfo == picturesAreMissing;
}

// The index counts from 0 and levels from 1, so this begins nine levels before the offer can.
bool SpecialOfferPrerequisitesValidator::IsNear(const SpecialOfferMetaData& metaData) const {
    const int level = metaData.Overview.LevelRequired;
    return s_.mainLevels.GetFarthestUnlockedLevelIndex() >=
           (level < 1 ? s_.config.Get()->MinimumLevel : level) - levelsAhead;
}

Prerequisites SpecialOfferPrerequisitesValidator::Get(const SpecialOfferMetaData& metaData) const {
    if (!IsNear(metaData)) return {};
    const SpecialOfferOverview& overview = metaData.Overview;
    return {std::make_shared<UrlCacherPrerequisite>(overview.TextureURL),
            std::make_shared<UrlCacherPrerequisite>(overview.ButtonTextureURL)};
}

// An active offer that the calendar has dropped isn't checked: it keeps the pictures it has.
std::string SpecialOfferPrerequisitesValidator::ValidateOffer(const SpecialOffer& offer) const {
    const auto listed = s_.featureManager.GetFeature(handler_, offer.FeatureInstanceId());
    const auto metaData =
        listed ? s_.featureManager.GetFeatureInstanceMetaData<SpecialOfferMetaData>(*listed)
               : nullptr;
    if (!metaData) return "";
    if (!IsNear(*metaData)) return std::string(offerIsFarAway);
    return s_.prerequisites.ArePrerequisitesResolved(Get(*metaData))
               ? ""
               : std::string(picturesAreMissing);
}
