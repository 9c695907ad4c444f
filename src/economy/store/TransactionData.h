// A payment as the store has recorded it, in one format for all stores. Members that the receipt
// doesn't have are empty.
#pragma once
#include <string>
#include <string_view>

struct TransactionData {
    std::string ProductId;
    std::string Id;
    std::string Receipt, Signature;
    std::string OrderId;
    std::string Info;       // everything that the store has returned about it
    std::string SessionId;  // of its purchase; empty if the store doesn't return it

    // These read receipts: JSON documents whose "Payload" is the store's own text.
    static TransactionData GooglePlay(std::string productId, std::string_view receipt);
    static TransactionData FromAmazon(std::string productId, std::string transactionId,
                                      std::string_view receipt);
    static TransactionData IOS(std::string productId, std::string transactionId,
                               std::string_view receipt);
};

std::string ToText(const TransactionData& transaction);  // for the log, without the receipt
