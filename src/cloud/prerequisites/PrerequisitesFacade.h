#pragma once
#include "IPrerequisites.h"

#include <map>

class PrerequisitesFacade final : public IPrerequisites {
public:
    bool ArePrerequisitesResolved(const Prerequisites& prerequisites) const override {
        return GetUnresolvedPrerequisites(prerequisites).empty();
    }
    float GetProgressForPrerequisites(const Prerequisites& prerequisites) const override;
    Prerequisites GetUnresolvedPrerequisites(const Prerequisites& prerequisites) const override;
    Routine ResolvePrerequisites(Prerequisites prerequisites) override;
    Routine ResolveAllProviders() override;
    void RegisterProvider(const IPrerequisitesProvider& provider) override {
        providers_.push_back(&provider);
    }

private:
    void RegisterResolver(IPrerequisiteResolver& resolver, std::type_index kind) override;
    IPrerequisiteResolver& FindResolver(const Prerequisite& prerequisite) const;
    bool IsResolved(const Prerequisite& prerequisite) const {
        return FindResolver(prerequisite).IsResolved(prerequisite);
    }
    Prerequisites Collect() const;

    std::map<std::type_index, IPrerequisiteResolver*> resolvers_;
    std::vector<const IPrerequisitesProvider*> providers_;
    std::vector<std::string> resolving_;     // identifiers
    std::map<std::string, float> progress_;  // the latest, by identifier
};
