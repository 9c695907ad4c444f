// The sections of the configuration document, each with the record that it becomes. A module adds
// its own where it registers everything else: AddSection<LivesConfig>(c, "LivesConfig").
#pragma once
#include "IConfigGetter.h"
#include "IConfigurationRepository.h"
#include "boot/di/Container.h"
#include "foundation/records/members.h"

struct ConfigurationSection {
    std::string_view name;
    TypeId type;
    const MemberType* members;
    std::shared_ptr<void> (*make)();
};

class ConfigurationSections {
public:
    // Two types under one name are an error.
    static void Add(const ConfigurationSection& section);
    static const std::vector<ConfigurationSection>& All();
    static std::vector<std::string> Names();
};

template <class T> class ConfigGetter : public IConfigGetter<T> {
public:
    explicit ConfigGetter(IConfigurationRepositoryGetter& repository) : repository_(repository) {}
    std::shared_ptr<const T> Get() const override {
        return std::static_pointer_cast<const T>(repository_.GetConfig(TypeId::Of<T>()));
    }

private:
    IConfigurationRepositoryGetter& repository_;
};

// Name is a literal. From here on everybody can ask for IConfigGetter<T>.
template <class T> void AddSection(Container& c, std::string_view name) {
    ConfigurationSections::Add({name, TypeId::Of<T>(), &memberType<T>,
                                []() -> std::shared_ptr<void> { return std::make_shared<T>(); }});
    c.AddClass<ConfigGetter<T>, IConfigurationRepositoryGetter>(name)
        .template As<IConfigGetter<T>>();
}
