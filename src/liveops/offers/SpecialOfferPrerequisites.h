// Downloads the pictures of offers, starting nine levels before an offer can begin. An offer in the
// calendar isn't valid until its pictures have arrived.
#pragma once
#include "SpecialOfferValidation.h"
#include "cloud/prerequisites/IPrerequisites.h"
#include "liveops/themes/FeatureMetaDataPrerequisites.h"

class SpecialOffersHandler;
struct IMainLevels;
template <class T> struct IConfigGetter;

struct SpecialOfferPictureServices {
    IPrerequisites& prerequisites;
    IFeatureManager& featureManager;
    IUnfilteredFeatures& features;
    const IMainLevels& mainLevels;
    const IConfigGetter<SpecialOffersConfig>& config;
};

class SpecialOfferPrerequisitesValidator : public ISpecialOfferValidator {
public:
    static constexpr int levelsAhead = 10;

    // Registers the offers' pictures for download.
    SpecialOfferPrerequisitesValidator(const SpecialOfferPictureServices& services,
                                       const SpecialOffersHandler& handler);

    std::string ValidateOffer(const SpecialOffer& offer) const override;
    static bool AreOnlyPrerequisitesMissing(std::string_view validationInfo);

private:
    bool IsNearUnlock(const SpecialOfferMetaData& metaData) const;
    Prerequisites Get(const SpecialOfferMetaData& metaData) const;

    const SpecialOfferPictureServices services_;
    const SpecialOffersHandler& handler_;
    const FeatureMetaDataPrerequisitesProvider<SpecialOfferMetaData> provider_;
};
