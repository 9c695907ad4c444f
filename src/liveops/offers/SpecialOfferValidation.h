// Finds out what is wrong with an offer. Players pay for offers, so invalid ones aren't shown.
#pragma once
#include "SpecialOfferRecords.h"

#include <map>

class SpecialOffer;
struct IGivableItems;
struct IInventoryService;
struct IProducts;

struct ISpecialOfferValidator {
    virtual ~ISpecialOfferValidator() = default;
    virtual std::string ValidateOffer(const SpecialOffer& offer) const = 0;  // empty if it's valid
};

struct ISpecialOfferValidatorRegistry {
    virtual ~ISpecialOfferValidatorRegistry() = default;
    virtual void Register(const ISpecialOfferValidator& validator) = 0;
};

// Joins the strings that aren't empty, with " , " between them.
std::string JoinErrors(const std::vector<std::string>& faults);

class CompositeSpecialOfferValidator : public ISpecialOfferValidator,
                                       public ISpecialOfferValidatorRegistry {
public:
    void Register(const ISpecialOfferValidator& validator) override {
        validators_.push_back(&validator);
    }
    std::string ValidateOffer(const SpecialOffer& offer) const override;

private:
    std::vector<const ISpecialOfferValidator*> validators_;
};

// Decides which items the game can show in an offer and grant.
class OfferableItems {
public:
    OfferableItems(const IInventoryService& inventory, const IGivableItems& givable)
        : inventory_(inventory), givable_(givable) {}
    bool IsItemSupported(const GameItemAmount& reward) const;

private:
    const IInventoryService& inventory_;
    const IGivableItems& givable_;
};

// Checks goods and prices.
class SpecialOfferInternalValidator : public ISpecialOfferValidator {
public:
    SpecialOfferInternalValidator(const OfferableItems& items, const IProducts& products)
        : items_(items), products_(products) {}
    std::string ValidateOffer(const SpecialOffer& offer) const override;

    std::string ValidateRewardTypes(const std::vector<GameItemAmount>& rewards) const;
    std::string ValidatePrice(const std::string& fullIAPIdentifier, std::optional<int> coins,
                              SpecialOfferTypeEnum type) const;

private:
    bool IsIapIdentifierValid(const std::string& fullIAPIdentifier) const;
    std::string ValidateOldPrice(const SpecialOffer& offer) const;

    const OfferableItems& items_;
    const IProducts& products_;
};
