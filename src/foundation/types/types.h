// Questions about the classes that the rooms have registered with Kinds.
#pragma once
#include "assembly_filter.h"
#include "foundation/records/kind_table.h"

// A member as a new object has it, also of the records that it holds.
struct Property {
    std::string name;  // "steps[].text"
    const MemberType* type;
    MemberNote note;
    std::string value;  // as people write it; empty where it holds nothing
};

struct QueryObject {
    AssemblyFilter assemblyFilter = AssemblyFilter::All;
    unsigned hasAttributes = 0;  // marks of the note, all of which must be there
};

struct TypeQueryObject : QueryObject {
    const std::type_info* inheritsFrom = nullptr;  // the kind's base, or another registered one
    std::vector<const std::type_info*> implementsInterfaces = {};
};

struct PropertyOfType {
    const KindClass* type;
    Property property;
};

// All in the order of registration. Abstract classes are never among them.
std::vector<const KindClass*> GetTypes(const TypeQueryObject& query);
std::vector<PropertyOfType> GetProperties(const QueryObject& query);
std::vector<Property> PropertiesOf(const KindClass& type);

bool IsKind(const std::type_info& type);  // whether classes are registered as one of it

template <class T> std::vector<const KindClass*> GetTypesDerivedFrom() {
    return GetTypes({{.assemblyFilter = AssemblyFilter::Runtime}, &typeid(T)});
}

// For people: classes by kind, with members, defaults and notes. A name picks one kind or class.
std::string DescribeTypes(std::string_view name = {});
