#pragma once
#include "type_infos.h"

// Answers what JSON needs to know of the program's classes, by their names.
class MetadataCache {
public:
    using Properties = std::map<std::string, PropertyMetadata, std::less<>>;

    std::string GetTypeIdFromType(std::string_view type) { return GetTypeInfo(type).jsonTypeId; }
    bool IsValidForPolymorphism(std::string_view type);  // may stand in a list of its base type
    const Properties& GetPropertyMetadatas(std::string_view type);
    const PropertyMetadata* TryGetPropertyMetadata(std::string_view type, std::string_view name);
    std::string GetDerivedTypeWithId(std::string_view id, std::string_view baseType);  // or empty

    // What is known already stays. Appended first, these are all base types there are.
    void AppendMetaData(const JsonTypeInfos& infos);
    void Clear();

    // All that can be known, for a resource that is baked.
    static JsonTypeInfos GenerateTypeInfoForRuntimeAssemblies();

private:
    const TypeInfoForClass& GetTypeInfo(std::string_view type);

    JsonTypeInfos known_;
    bool hasBaseTypes_ = false;
};

// Appends the resource "JsonTypeInfos"; false when this build has none.
bool LoadJsonTypeInfos(const TypeInfoLoader& loader, MetadataCache& cache);
