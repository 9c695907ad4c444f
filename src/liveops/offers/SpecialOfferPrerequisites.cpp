/*
 * Holds an offer back until its two pictures have arrived, and gets them requested before the
 * player reaches the offer's level. The constructor registers a provider that calls Get for an
 * offer's metadata, and ValidateOffer passes the result of the same Get to the check, so both work
 * from one list of pictures. IsNearUnlock decides for both whether it's time yet.
 */
#include "SpecialOfferPrerequisites.h"

#include "SpecialOffer.h"
#include "boot/configuration/IConfigGetter.h"
#include "cloud/prerequisites/UrlCacher.h"
#include "level/next/IMainLevels.h"

// These texts also serve as codes. AreOnlyPrerequisitesMissing compares the whole text, so an
// offer that has another fault joined to one of these no longer counts as merely waiting.
static constexpr std::string_view levelIsTooLow =
                                      "Meta data not ready for prerequisites to download",
                                  picturesAreMissing = "Prerequisites Not Resolved";

SpecialOfferPrerequisitesValidator::SpecialOfferPrerequisitesValidator(
    const SpecialOfferPictureServices& services, const SpecialOffersHandler& handler)
    : services_(services),
      handler_(handler),
      provider_(services.featureManager, services.features, handler,
                [this](const SpecialOfferMetaData& metaData) { return Get(metaData); }) {
    // The provider's callback holds this object's address, so the object must stay in place for as
    // long as the provider can be called.
    services.prerequisites.RegisterProvider(provider_);
}

bool SpecialOfferPrerequisitesValidator::AreOnlyPrerequisitesMissing(
    std::string_view validationInfo) {
    return validationInfo == levelIsTooLow || validationInfo == picturesAreMissing;
}

// The index counts from 0 and levels from 1, so this begins nine levels before the offer can.
bool SpecialOfferPrerequisitesValidator::IsNearUnlock(const SpecialOfferMetaData& metaData) const {
    const int level = metaData.Overview.LevelRequired;
    // For level 20 the index must be at least 20 - 10 = 10, which is level 11. For level 10 or
    // lower the limit is 0 or less, so the download can begin at once.
    return services_.mainLevels.GetFarthestUnlockedLevelIndex() >=
           (level < 1 ? services_.config.Get()->MinimumLevel : level) - levelsAhead;
}

Prerequisites SpecialOfferPrerequisitesValidator::Get(const SpecialOfferMetaData& metaData) const {
    // An empty list means that it's too early. ValidateOffer tests IsNearUnlock itself, so that it
    // can report this case with a text of its own.
    if (!IsNearUnlock(metaData)) return {};
    const SpecialOfferOverview& overview = metaData.Overview;
    return {std::make_shared<UrlCacherPrerequisite>(overview.TextureURL),
            std::make_shared<UrlCacherPrerequisite>(overview.ButtonTextureURL)};
}

// An active offer that the calendar has dropped isn't checked: it keeps the pictures it has.
std::string SpecialOfferPrerequisitesValidator::ValidateOffer(const SpecialOffer& offer) const {
    const auto listed = services_.featureManager.GetFeature(handler_, offer.FeatureInstanceId());
    const auto metaData =
        listed ? services_.featureManager.GetFeatureInstanceMetaData<SpecialOfferMetaData>(*listed)
               : nullptr;
    if (!metaData) return "";
    if (!IsNearUnlock(*metaData)) return std::string(levelIsTooLow);
    return services_.prerequisites.ArePrerequisitesResolved(Get(*metaData))
               ? ""
               : std::string(picturesAreMissing);
}
