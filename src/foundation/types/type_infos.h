// Facts about classes as a text resource that a build may bring along, and how it is read. Without
// one the program answers from what its rooms have registered.
#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Reads lines up to the next one that is "#", or the end.
class SectionReader {
public:
    explicit SectionReader(std::string text) : text_(std::move(text)) {}
    std::optional<std::string_view> Next();

private:
    std::string text_;
    std::size_t at_ = 0;
};

// Gives the types of a resource short numbers. Types are known by their names.
class SerializedTypeMap {
public:
    // A module that this program doesn't have is an error, a missing type is none.
    static SerializedTypeMap Read(SectionReader& reader);
    std::string Write() const;

    int TypeToID(const std::string& type);  // a new one gets the next number
    void Add(const std::string& type) { TypeToID(type); }
    const std::string* IDToType(std::string_view id) const;  // null for a type that has gone

private:
    std::vector<std::optional<std::string>> types_;
};

// Reads baked resources: TypeInfoLoader(text).Load<JsonTypeInfos>("JsonTypeInfos")
class TypeInfoLoader {
public:
    using ReadResource = std::function<std::optional<std::string>(std::string_view name)>;

    explicit TypeInfoLoader(ReadResource read) : read_(std::move(read)) {}

    // Nothing when there is no such resource. T reads what follows the table of types.
    template <class T> std::optional<T> Load(std::string_view resourceName) const {
        std::optional<std::string> text = read_(resourceName);
        if (!text) return std::nullopt;
        SectionReader reader(std::move(*text));
        const SerializedTypeMap types = SerializedTypeMap::Read(reader);
        T loaded;
        loaded.Deserialize(reader, types);
        return loaded;
    }

private:
    ReadResource read_;
};

struct PropertyMetadata {
    std::string name;
    bool omitIfNull = false, isPolymorphic = false;
    bool operator==(const PropertyMetadata&) const = default;
};

struct TypeInfoForClass {
    std::string jsonTypeId;
    bool omitValidatingPolymorphism = false;
    std::map<std::string, PropertyMetadata, std::less<>> properties = {};  // by JSON name
    bool operator==(const TypeInfoForClass&) const = default;
};

// What JSON needs to know of classes: for base types those derived from them, by id.
struct JsonTypeInfos {
    using BaseTypeInfo = std::map<std::string, std::string, std::less<>>;

    void Deserialize(SectionReader& reader, const SerializedTypeMap& types);
    std::string Serialize() const;  // the whole resource

    std::map<std::string, BaseTypeInfo, std::less<>> baseTypeInfos;
    std::map<std::string, TypeInfoForClass, std::less<>> typeInfos;
    bool operator==(const JsonTypeInfos&) const = default;
};
