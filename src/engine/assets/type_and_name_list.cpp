#include "type_and_name_list.h"

#include "engine/node/node.h"
#include "foundation/records/type_name.h"

#include <cctype>
#include <cxxabi.h>

namespace {
std::string WithoutNamespaces(const std::string& name) { return name.substr(name.rfind(':') + 1); }

bool IsInterface(const std::string& name) {
    return name.size() > 1 && name[0] == 'I' && std::isupper(name[1]);
}

// The compiler's type information lists the base classes of each class.
void AddInterfaces(const std::type_info& type, TypeAndNameList& list) {
    std::vector<const std::type_info*> bases;
    if (const auto* one = dynamic_cast<const abi::__si_class_type_info*>(&type))
        bases = {one->__base_type};
    else if (const auto* many = dynamic_cast<const abi::__vmi_class_type_info*>(&type))
        for (unsigned i = 0; i < many->__base_count; ++i)
            bases.push_back(many->__base_info[i].__base_type);
    for (const std::type_info* const base : bases) {
        const std::string name = NameOf(*base);
        if (IsInterface(WithoutNamespaces(name))) {
            list.DisplayNames.push_back("  " + WithoutNamespaces(name) + " (Interface)");
            list.ReturnTypeNames.push_back(name);
        }
        AddInterfaces(*base, list);
    }
}
}  // namespace

TypeAndNameList::TypeAndNameList(const Node& asset)
    : DisplayNames{"Node"}, ReturnTypeNames{"Node"} {
    for (const auto& component : asset.Components()) {
        const std::string name = NameOf(component->Class().type);
        DisplayNames.push_back(WithoutNamespaces(name));
        ReturnTypeNames.push_back(name);
        AddInterfaces(component->Class().type, *this);
    }
}
