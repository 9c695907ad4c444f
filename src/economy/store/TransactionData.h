// A payment as the store has written it down, in one form for all stores.
#pragma once
#include <string>

struct TransactionData {
    std::string ProductId;
    std::string Id;
    std::string Receipt, Signature;
    std::string OrderId;
    std::string Info;       // all that the store says of it
    std::string SessionId;  // of the purchase that it was paid for, where the store gives it back
};
