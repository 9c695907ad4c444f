// Finds the settings of toggle buttons.
#pragma once
#include "IToggleDataProvider.h"

#include <map>
#include <typeindex>
#include <vector>

// The ids of the provider classes. They're set where components are registered:
// ToggleDataProviderIds::Add<MusicToggleDataProvider>("music")
class ToggleDataProviderIds {
public:
    template <class Provider> static void Add(std::string id) {
        all_[typeid(Provider)] = std::move(id);
    }
    static const std::string* Find(const IToggleDataProvider& provider);  // or null

private:
    static inline std::map<std::type_index, std::string> all_;
};

class ToggleDataProviderRegistry final : public IToggleDataProviderRegistry {
public:
    void AddDataProvider(IToggleDataProvider& dataProvider) override;
    IToggleDataProvider* TryGetDataProvider(const std::string& id) const override;

    struct Entry {
        std::string id;
        IToggleDataProvider* provider;
    };
    const std::vector<Entry>& All() const { return all_; }  // in the order of registration

private:
    std::vector<Entry> all_;
};
