#include "ClassNumber.h"

#include "foundation/records/type_name.h"

#include <stdexcept>
#include <vector>

int ClassNumber(const std::type_info& type) {
    static std::vector<const std::type_info*> known;
    for (std::size_t i = 0; i < known.size(); ++i)
        if (*known[i] == type) return int(i);
    if (known.size() == ClassBits::capacity)
        throw std::logic_error("There are too many classes: increase ClassBits::capacity");
    known.push_back(&type);
    return int(known.size()) - 1;
}

std::string ShortNameOf(const std::type_info& type) {
    const std::string name = NameOf(type);
    const std::size_t colon = name.rfind(':');
    return colon == name.npos ? name : name.substr(colon + 1);
}
