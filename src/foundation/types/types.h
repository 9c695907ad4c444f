// Finds and describes the classes that modules have registered with Kinds.
#pragma once
#include "assembly_filter.h"
#include "foundation/records/kind_table.h"

// A member of a new object, or of a record inside it.
struct Property {
    std::string name;  // "steps[].text"
    const MemberType* type;
    MemberNote note;
    std::string value;  // its default, as people write it; may be empty
};

struct QueryObject {
    AssemblyFilter assemblyFilter = AssemblyFilter::All;
    unsigned hasAttributes = 0;  // marks that the note must have
};

struct TypeQueryObject : QueryObject {
    const std::type_info* inheritsFrom = nullptr;  // the kind's base, or a registered interface
    std::vector<const std::type_info*> implementsInterfaces = {};
};

struct PropertyOfType {
    const KindClass* type;
    Property property;
};

// In the order of registration, without abstract classes.
std::vector<const KindClass*> GetTypes(const TypeQueryObject& query);
std::vector<PropertyOfType> GetProperties(const QueryObject& query);
std::vector<Property> PropertiesOf(const KindClass& type);

bool IsKind(const std::type_info& type);  // whether it's the base of registered classes

template <class T> std::vector<const KindClass*> GetTypesDerivedFrom() {
    return GetTypes({{.assemblyFilter = AssemblyFilter::Runtime}, &typeid(T)});
}

// For people: classes by kind, with members, defaults and notes. A name picks one kind or class.
std::string DescribeTypes(std::string_view name = {});
