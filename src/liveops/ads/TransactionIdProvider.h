// Gives all analytics events about one ad the same id.
#pragma once
#include "foundation/random/guid.h"

#include <map>

class TransactionIdProvider {
public:
    const std::string& CreateAndGetTransactionId(const std::string& context) {
        return ids_[context] = NewGuid();
    }
    std::string GetTransactionId(const std::string& context) const {  // empty if there is none
        const auto found = ids_.find(context);
        return found == ids_.end() ? "" : found->second;
    }
    void Clear(const std::string& context) { ids_.erase(context); }

private:
    std::map<std::string, std::string> ids_;  // by context
};
