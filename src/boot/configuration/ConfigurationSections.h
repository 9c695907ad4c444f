// The sections of the configuration, each with the record that it's read into. A module adds its
// section where it registers its classes: AddSection<LivesConfig>(c, "LivesConfig").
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
    // Throws if a section with this name has another type.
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

// The name must be a literal. Afterwards, constructors can ask for an IConfigGetter<T>.
template <class T> void AddSection(Container& c, std::string_view name) {
    ConfigurationSections::Add({name, TypeId::Of<T>(), &memberType<T>,
                                []() -> std::shared_ptr<void> { return std::make_shared<T>(); }});
    c.AddClass<ConfigGetter<T>, IConfigurationRepositoryGetter>(name)
        .template As<IConfigGetter<T>>();
}
