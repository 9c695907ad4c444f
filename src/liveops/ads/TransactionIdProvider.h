// One id joins all events of an ad, from the moment when its button is seen.
#pragma once
#include "foundation/random/guid.h"

#include <map>

class TransactionIdProvider {
public:
    const std::string& CreateAndGetTransactionId(const std::string& context) {
        return ids_[context] = NewGuid();
    }
    std::string GetTransactionId(const std::string& context) const {  // empty without any
        const auto found = ids_.find(context);
        return found == ids_.end() ? "" : found->second;
    }
    void Clear(const std::string& context) { ids_.erase(context); }

private:
    std::map<std::string, std::string> ids_;  // by places
};
