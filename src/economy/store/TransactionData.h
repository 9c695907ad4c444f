// A payment as the store has written it down, in one form for all stores. What a receipt lacks is
// empty.
#pragma once
#include <string>
#include <string_view>

struct TransactionData {
    std::string ProductId;
    std::string Id;
    std::string Receipt, Signature;
    std::string OrderId;
    std::string Info;       // all that the store says of it
    std::string SessionId;  // of the purchase that it was paid for, where the store gives it back

    // The receipts of purchasing services: a document whose "Payload" is the store's own text.
    static TransactionData GooglePlay(std::string productId, std::string_view receipt);
    static TransactionData Amazon(std::string productId, std::string transactionId,
                                  std::string_view receipt);
    static TransactionData IOS(std::string productId, std::string transactionId,
                               std::string_view receipt);
};

std::string ToText(const TransactionData& transaction);  // for the log: without receipt and such
