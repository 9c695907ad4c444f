// How the editor of configuration documents shows a member or a class, and what people may enter.
// Add a SchemaNote to the note of the member or class; the game itself doesn't read it:
//
//   const SchemaNote offerSchema{.title = "Offer", .required = true, .schemaEnum = "items"};
//   m("offer", offer, {"What comes first", 0, &offerSchema});
#pragma once
#include "foundation/records/json.h"
#include "types.h"

#include <map>
#include <memory>
#include <optional>

enum class TextFormat { Any, Date, Datetime };
enum class ArrayFormat { tabs, table };
enum class DevelopmentState { Default, dev, prod };
enum class Platform { Default, ios, android, fireos, webgl, windows, osx };

// Throws if the list is empty: leave it out instead.
std::vector<DevelopmentState> InStates(std::vector<DevelopmentState> developmentStates);
std::vector<Platform> OnPlatforms(std::vector<Platform> platforms);

struct SchemaNote {
    std::string title;
    Json defaultValue;  // of a new entry
    bool required = false;
    bool requireAll = false;      // for a class: all its members are required
    bool ignoreProperty = false;  // hidden in the editor
    TextFormat textFormat = TextFormat::Any;
    std::optional<ArrayFormat> arrayFormat;
    int gridColumns = 0;         // width in twelfths of a row; 0 leaves it to the editor
    std::string headerTemplate;  // for the entries of a list
    std::vector<DevelopmentState> developmentStates;  // where it applies; none: everywhere
    std::vector<Platform> platforms;
    std::vector<std::string> stringEnum;         // the texts that are allowed
    std::string schemaEnum;                      // or the identifier of a provider for them
    bool autocomplete = false;                   // these texts are then only suggestions
    std::vector<std::string> partialStructEnum;  // suggestions: the texts of a list of constants
    const std::type_info* polymorphismEnabled = nullptr;  // it may hold any class of this kind
};

// The classes that the member may hold, and their names.
std::vector<const KindClass*> GetChildTypes(const SchemaNote& note);
std::vector<std::string> GetChildTypesAsStrings(const SchemaNote& note);

// Provides texts that are allowed in many places. Its classes are registered as a kind.
struct ICustomSchemaEnumValuesProvider {
    virtual ~ICustomSchemaEnumValuesProvider() = default;
    virtual std::vector<std::string> GetValues() const = 0;
    virtual std::string GetEnumIdentifier() const = 0;
};

// Providers by identifier. If two have the same one, the last wins.
class SchemaEnumProviders {
public:
    using Provider = std::shared_ptr<const ICustomSchemaEnumValuesProvider>;

    explicit SchemaEnumProviders(AssemblyFilter filter) : filter_(filter) {}
    void ResolveEnumProviders();  // creates one of each registered class
    void RegisterSchemaEnumProvider(const std::string& identifier, Provider provider);
    Provider GetSchemaProvider(const std::string& identifier) const;  // or null

private:
    AssemblyFilter filter_;
    std::map<std::string, Provider> providers_;
};
