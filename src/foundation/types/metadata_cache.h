#pragma once
#include "type_infos.h"

// How the program's classes are written in JSON, by class name.
class MetadataCache {
public:
    using Properties = std::map<std::string, PropertyMetadata, std::less<>>;

    std::string GetTypeIdFromType(std::string_view type) { return GetTypeInfo(type).jsonTypeId; }
    bool IsValidForPolymorphism(std::string_view type);  // may be in a list of its base type
    const Properties& GetPropertyMetadatas(std::string_view type);
    const PropertyMetadata* TryGetPropertyMetadata(std::string_view type, std::string_view name);
    std::string GetDerivedTypeWithId(std::string_view id, std::string_view baseType);  // or empty

    // Keeps what is already known. If this is called first, no other base types will be known.
    void AppendMetaData(const JsonTypeInfos& infos);
    void Clear();

    // Collects everything there is to know, to store it in a resource.
    static JsonTypeInfos GenerateTypeInfoForRuntimeAssemblies();

private:
    const TypeInfoForClass& GetTypeInfo(std::string_view type);

    JsonTypeInfos known_;
    bool hasBaseTypes_ = false;
};

// Appends the resource "JsonTypeInfos"; false if this build has none.
bool LoadJsonTypeInfos(const TypeInfoLoader& loader, MetadataCache& cache);
