#include "TypeId.h"

#include <functional>

std::string_view TypeId::FullName() const {
    std::string_view name = signature_();  // "… Signature() [T = IShop]"
    name.remove_prefix(name.find(" = ") + 3);
    name.remove_suffix(1);
    return name;
}

std::string_view TypeId::Name() const {
    const std::string_view name = FullName();
    const auto end = name.rfind("::", name.find('<'));
    return end == name.npos ? name : name.substr(end + 2);
}

bool TypeId::Less::operator()(TypeId a, TypeId b) const {
    return std::less<>()(a.signature_, b.signature_);
}
