// Lists the available offers, and chooses one of them.
#pragma once
#include "SpecialOffer.h"

#include <map>

struct IMainLevels;

// After an offer has been opened, no offer opens by itself for a while, except to show the goods of
// a late payment.
class SpecialOffersGlobalCoolDown {
public:
    SpecialOffersGlobalCoolDown(IFeatureManager& featureManager,
                                const SpecialOffersHandler& handler,
                                const IConfigGetter<SpecialOffersConfig>& config)
        : featureManager_(featureManager), handler_(handler), config_(config) {}

    bool IsCoolingDown();
    void Reset();  // starts the cool-down now
    std::int64_t GetCoolDownTimeStamp();
    void SetCoolDownTimeStamp(std::int64_t timeStamp);

private:
    IFeatureManager& featureManager_;
    const SpecialOffersHandler& handler_;
    const IConfigGetter<SpecialOffersConfig>& config_;
};

class AvailableSpecialOffers {
public:
    explicit AvailableSpecialOffers(const SpecialOfferServices& services) : services_(services) {}

    std::vector<SpecialOffer> GetAllOffers() const;  // the active ones first
    std::vector<SpecialOffer> GetValidOffers();      // logs new problems of the others

private:
    void LogProblem(const SpecialOffer& invalid);

    const SpecialOfferServices& services_;
    std::map<std::string, std::string>
        loggedProblems_;  // the last problem that was logged, by offer
};

NAMED_FLAGS(SpecialOfferSelectorOptions, None = 0, OfferWithDeferredPurchase = 1,
            ActivatableOffer = 2, ActivatedOffer = 4, All = 7)

struct SpecialOfferDTO {
    std::string Location = SpecialOffer::DEFAULT_OFFER_LOCATION;
    SpecialOfferSelectorOptions SelectorOption = SpecialOfferSelectorOptions::All;
    std::optional<std::string>
        FeatureInstanceId;  // if set, only this offer; one with a late payment still comes first
    bool IgnoreCooldown = false;
};

class SpecialOfferSelector {
public:
    SpecialOfferSelector(AvailableSpecialOffers& offers, SpecialOffersGlobalCoolDown& coolDown,
                         const IMainLevels& mainLevels,
                         const IConfigGetter<SpecialOffersConfig>& config)
        : offers_(offers), coolDown_(coolDown), mainLevels_(mainLevels), config_(config) {}

    std::optional<SpecialOffer> GetOffer(const SpecialOfferDTO& wanted);

private:
    using Offers = std::vector<SpecialOffer>;
    std::optional<SpecialOffer> GetActivatableOffer(Offers offers,
                                                    const SpecialOfferDTO& wanted) const;
    std::optional<SpecialOffer> GetActivatedOffer(const Offers& offers,
                                                  const SpecialOfferDTO& wanted) const;
    bool CanActivatePersonalised(const SpecialOffer& offer) const;
    bool HasReachedLevel(const SpecialOffer& offer) const;

    AvailableSpecialOffers& offers_;
    SpecialOffersGlobalCoolDown& coolDown_;
    const IMainLevels& mainLevels_;
    const IConfigGetter<SpecialOffersConfig>& config_;
};
