/*
 * Checks the lists in schema notes and finds the classes and enum providers that notes refer to.
 * Child classes are looked up anew at each call, while providers stay in a map. GetSchemaProvider
 * finds only what ResolveEnumProviders or RegisterSchemaEnumProvider has put there before.
 */
#include "schema.h"

#include "foundation/records/type_name.h"

#include <stdexcept>

std::vector<DevelopmentState> InStates(std::vector<DevelopmentState> developmentStates) {
    if (developmentStates.empty())
        throw std::invalid_argument("Amount of developmentStates can not be 0!");
    return developmentStates;
}

std::vector<Platform> OnPlatforms(std::vector<Platform> platforms) {
    if (platforms.empty()) throw std::invalid_argument("Amount of platforms can not be 0!");
    return platforms;
}

std::vector<const KindClass*> GetChildTypes(const SchemaNote& note) {
    if (!note.polymorphismEnabled) return {};
    auto types = GetTypes({.inheritsFrom = note.polymorphismEnabled});
    // Only classes with an id remain, the same condition under which the metadata cache lists a
    // class below its base type.
    std::erase_if(types, [](const KindClass* type) { return type->id.empty(); });
    return types;
}

std::vector<std::string> GetChildTypesAsStrings(const SchemaNote& note) {
    std::vector<std::string> names;
    for (const KindClass* type : GetChildTypes(note)) names.push_back(NameOf(*type->type));
    return names;
}

void SchemaEnumProviders::ResolveEnumProviders() {
    using Interface = ICustomSchemaEnumValuesProvider;
    for (const KindClass* type : GetTypes({{filter_}, &typeid(Interface)})) {
        if (*type->kind->base != typeid(Interface)) continue;  // "make" would return another type
        // The shared pointer takes ownership of the new object. The cast checks nothing at run
        // time, so the test above has to come first.
        const Provider provider(static_cast<const Interface*>(type->make()));
        RegisterSchemaEnumProvider(provider->GetEnumIdentifier(), provider);
    }
}

void SchemaEnumProviders::RegisterSchemaEnumProvider(const std::string& identifier,
                                                     Provider provider) {
    // Replaces an earlier provider, including one registered by hand before ResolveEnumProviders
    // ran.
    providers_[identifier] = std::move(provider);
}

SchemaEnumProviders::Provider SchemaEnumProviders::GetSchemaProvider(
    const std::string& identifier) const {
    const auto known = providers_.find(identifier);
    return known == providers_.end() ? nullptr : known->second;
}
