/*
 * Answers questions about the JSON form of classes from known_, which is filled from the
 * registered classes on demand. GetTypeInfo describes one class at its first lookup and keeps the
 * result, while the table of base types is scanned as a whole when GetDerivedTypeWithId first
 * needs it. Baked data enters the same tables through LoadJsonTypeInfos and AppendMetaData, where
 * entries that are already there win. Clear drops both kinds, so later lookups start from the
 * registered classes again.
 */
#include "metadata_cache.h"

#include "foundation/log/log.h"
#include "foundation/log/metrics.h"
#include "foundation/records/type_name.h"
#include "types.h"

#include <algorithm>

namespace {
constexpr LogCategory metadataLog{"JSON"};

std::map<std::string, JsonTypeInfos::BaseTypeInfo, std::less<>> ScanBaseTypes() {
    std::map<std::string, JsonTypeInfos::BaseTypeInfo, std::less<>> bases;
    // A class without an id can't be found by one and is skipped. If two classes under one base
    // share an id, emplace keeps the first.
    for (const KindClass* type : AllKindClasses())
        if (!type->id.empty())
            bases[NameOf(*type->kind->base)].emplace(type->id, NameOf(*type->type));
    return bases;
}

bool IsLeftOutWhenNull(const Property& property) {
    // An explicit mark overrules the type, and LeaveOut wins if both are set.
    if (property.note.marks & (Mark::LeaveOut | Mark::WriteNull))
        return property.note.marks & Mark::LeaveOut;
    const MemberType& type = *property.type;
    // Looks through an Optional, so an optional list counts as a group and isn't left out. An
    // optional of something else is, because the outer type has an elementType.
    const MemberType::Kind kind =
        type.kind == MemberType::Optional ? type.elementType->kind : type.kind;
    const bool isGroup = kind == MemberType::List || kind == MemberType::Map;
    return !isGroup && (type.elementType || kind == MemberType::Text || kind == MemberType::Raw ||
                        kind == MemberType::Record);
}

TypeInfoForClass DescribeForJson(const KindClass& type) {
    TypeInfoForClass info{type.id, type.id.empty()};
    for (const Property& property : PropertiesOf(type)) {
        const MemberType& member = *property.type;
        const bool isPolymorphic =
            member.kind == MemberType::Pointer && IsKind(*member.elementType->type);
        if (property.name.find_first_of(".[") == std::string::npos)  // not in an inner record
            info.properties[property.name] = {property.name, IsLeftOutWhenNull(property),
                                              isPolymorphic};
    }
    return info;
}
}  // namespace

const TypeInfoForClass& MetadataCache::GetTypeInfo(std::string_view type) {
    if (const auto known = known_.typeInfos.find(type); known != known_.typeInfos.end())
        return known->second;
    Log::Info(metadataLog, "[JSON] LazyPropertyProvider:Generate properties for '{0}'", type);
    const auto& classes = AllKindClasses();
    const auto found = std::ranges::find_if(
        classes, [&](const KindClass* each) { return NameOf(*each->type) == type; });
    TypeInfoForClass info;
    if (found != classes.end()) info = DescribeForJson(**found);
    // An unknown name is stored too, with an empty description, so the search and the log line
    // happen once per name. Inserting into a map doesn't move its entries, so returned references
    // last until Clear.
    return known_.typeInfos.emplace(type, std::move(info)).first->second;
}

bool MetadataCache::IsValidForPolymorphism(std::string_view type) {
    const TypeInfoForClass& info = GetTypeInfo(type);
    // In a description from DescribeForJson exactly one of the two holds, so there false means
    // that no registered class has this name.
    return !info.jsonTypeId.empty() || info.omitValidatingPolymorphism;
}

const MetadataCache::Properties& MetadataCache::GetPropertyMetadatas(std::string_view type) {
    return GetTypeInfo(type).properties;
}

const PropertyMetadata* MetadataCache::TryGetPropertyMetadata(std::string_view type,
                                                              std::string_view name) {
    const Properties& properties = GetPropertyMetadatas(type);
    const auto found = properties.find(name);
    return found == properties.end() ? nullptr : &found->second;
}

std::string MetadataCache::GetDerivedTypeWithId(std::string_view id, std::string_view baseType) {
    if (!hasBaseTypes_) known_.baseTypeInfos = ScanBaseTypes();
    hasBaseTypes_ = true;
    const auto base = known_.baseTypeInfos.find(baseType);
    if (base == known_.baseTypeInfos.end()) return {};
    const auto derived = base->second.find(id);
    return derived == base->second.end() ? std::string() : derived->second;
}

void MetadataCache::AppendMetaData(const JsonTypeInfos& infos) {
    hasBaseTypes_ = true;
    // A base type that is already known keeps its whole entry; the ids below it aren't merged.
    known_.baseTypeInfos.insert(infos.baseTypeInfos.begin(), infos.baseTypeInfos.end());
    known_.typeInfos.insert(infos.typeInfos.begin(), infos.typeInfos.end());
}

void MetadataCache::Clear() {
    Log::Info(metadataLog, "Cleared Json metadata of {0} entries", known_.typeInfos.size());
    known_ = {};
    hasBaseTypes_ = false;
}

JsonTypeInfos MetadataCache::GenerateTypeInfoForRuntimeAssemblies() {
    JsonTypeInfos infos{ScanBaseTypes(), {}};
    for (const KindClass* type : GetTypes({{AssemblyFilter::Runtime}})) {
        TypeInfoForClass info = DescribeForJson(*type);
        // A class without properties is left out of the resource, and GetTypeInfo describes it
        // when somebody asks.
        if (!info.properties.empty()) infos.typeInfos.emplace(NameOf(*type->type), std::move(info));
    }
    return infos;
}

bool LoadJsonTypeInfos(const TypeInfoLoader& loader, MetadataCache& cache) {
    std::optional<JsonTypeInfos> infos;
    {
        const Metrics::Scope scope("LoadBakedTypeInfoIfAny");
        infos = loader.Load<JsonTypeInfos>("JsonTypeInfos");
    }
    if (!infos) return false;
    const Metrics::Scope scope("Json appending baked data");
    cache.AppendMetaData(*infos);
    return true;
}
