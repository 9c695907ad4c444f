// Reads information about classes from a text resource that a build may contain. Without it, the
// program uses what its modules have registered.
#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Reads line by line. Next() is empty at a line with just "#", and at the end.
class SectionReader {
public:
    explicit SectionReader(std::string text) : text_(std::move(text)) {}
    std::optional<std::string_view> Next();

private:
    std::string text_;
    std::size_t at_ = 0;
};

// Gives the types of a resource short numbers. Types are identified by their names.
class SerializedTypeMap {
public:
    // Throws if a module doesn't exist in this program; a missing type is only logged.
    static SerializedTypeMap Read(SectionReader& reader);
    std::string Write() const;

    int TypeToID(const std::string& type);  // a new one gets the next number
    void Add(const std::string& type) { TypeToID(type); }
    const std::string* IDToType(std::string_view id) const;  // null if the type no longer exists

private:
    std::vector<std::optional<std::string>> types_;
};

// Reads baked resources: TypeInfoLoader(read).Load<JsonTypeInfos>("JsonTypeInfos")
class TypeInfoLoader {
public:
    using ReadResource = std::function<std::optional<std::string>(std::string_view name)>;

    explicit TypeInfoLoader(ReadResource read) : read_(std::move(read)) {}

    // Empty if there is no such resource. T reads the part after the table of types.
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

// How classes are written in JSON. For base types, the derived types by id.
struct JsonTypeInfos {
    using BaseTypeInfo = std::map<std::string, std::string, std::less<>>;

    void Deserialize(SectionReader& reader, const SerializedTypeMap& types);
    std::string Serialize() const;  // including the type table, which Deserialize doesn't read

    std::map<std::string, BaseTypeInfo, std::less<>> baseTypeInfos;
    std::map<std::string, TypeInfoForClass, std::less<>> typeInfos;
    bool operator==(const JsonTypeInfos&) const = default;
};
