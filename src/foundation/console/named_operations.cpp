#include "named_operations.h"

#include <stdexcept>

void NamedOperations::Add(std::string nameSpace, std::string type, std::string method, Call call) {
    operations_.push_back(
        {std::move(nameSpace), std::move(type), std::move(method), std::move(call)});
}

void NamedOperations::Add(std::string nameSpace, std::string type, std::string method,
                          Refusal refusal) {
    operations_.push_back({std::move(nameSpace), std::move(type), std::move(method), {}, refusal});
}

std::optional<std::string> NamedOperations::ExecuteMethod(std::string_view nameSpace,
                                                          std::string_view type,
                                                          std::string_view method) const {
    const Operation* typeFound = nullptr;
    const Operation* found = nullptr;
    bool several = false;
    for (const Operation& one : operations_) {
        if (one.type != type || (nameSpace != "null" && one.nameSpace != nameSpace)) continue;
        if (typeFound && typeFound->nameSpace != one.nameSpace)
            throw std::runtime_error("Found more than one matching type");
        typeFound = &one;
        if (one.method != method) continue;
        several |= found != nullptr;
        found = &one;
    }
    if (!typeFound) throw std::runtime_error("Found no matching types");
    if (!found) throw std::runtime_error("Found no matching method");
    if (several) throw std::runtime_error("Found ore than one matching method");
    if (!found->call)
        throw std::runtime_error(
            found->refusal == Refusal::TakesParameters
                ? "Method takes parameters, this is not supported"
                : "Found no parameterless constructor for method's declaring type");
    return found->call();
}
