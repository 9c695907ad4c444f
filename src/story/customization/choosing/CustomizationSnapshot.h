/*
 * A snapshot copies the initial variations when it is constructed and afterwards reads and writes
 * the live model through a reference. The factory supplies that model, so callers only pass the
 * customizables. The model must outlive the factory and its snapshots.
 */
#pragma once
#include "ICustomizationSnapshot.h"

#include <map>

struct ICustomizationModel;

class CustomizationSnapshot final : public ICustomizationSnapshot {
public:
    CustomizationSnapshot(std::vector<SharedCustomizable> customizables,
                          ICustomizationModel& customizationModel);

    void Restore() override;
    void RestoreCustomizable(const ICustomizable& customizable) override;
    void Apply() override;
    OptionalId GetInitialVariationId(const ICustomizable& customizable) const override;
    OptionalId GetCurrentVariationId(const ICustomizable& customizable) const override;

private:
    const std::vector<SharedCustomizable> customizables_;
    ICustomizationModel& customizationModel_;
    /* Filled only by the constructor, by customizable id. Restoring doesn't use it up, so it can
       be done repeatedly. */
    std::map<std::string, OptionalId> storedVariations_;
};

class CustomizationSnapshotFactory final : public ICustomizationSnapshotFactory {
public:
    explicit CustomizationSnapshotFactory(ICustomizationModel& customizationModel)
        : customizationModel_(customizationModel) {}
    /* Reads the model at once, so call it before the first change that should be undoable. */
    std::shared_ptr<ICustomizationSnapshot> CreateSnapshot(
        std::vector<SharedCustomizable> customizables) override {
        return std::make_shared<CustomizationSnapshot>(std::move(customizables),
                                                       customizationModel_);
    }

private:
    ICustomizationModel& customizationModel_;
};
