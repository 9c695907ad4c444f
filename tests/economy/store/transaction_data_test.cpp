/*
 * Turns store receipts into TransactionData and checks the fields taken from them. A receipt is
 * JSON whose Payload is again text, and for Google Play that text holds the purchase as a third
 * layer. Broken Google Play receipts give an empty Id, and an unreadable Amazon purchase date
 * becomes 0.
 */
#include "economy/store/TransactionData.h"
#include "foundation/records/json_serializer.h"

#include <gtest/gtest.h>

// The store's own text inside the receipt of the purchasing service.
static std::string ReceiptWith(const std::string& payload) {
    return JsonSerializer::Encode(Json::Table({{"Payload", payload}}));
}

TEST(TransactionData, IsReadFromTheReceipt) {
    // The uneven spacing would be lost if this text were parsed and encoded again, so the
    // comparison with Receipt would notice it.
    const std::string purchase =
        R"({"orderId":"O.1", "purchaseToken":"token","obfuscatedAccountId":"session"})";
    const auto paid = TransactionData::GooglePlay(
        "coins1",
        ReceiptWith(JsonSerializer::Encode(Json::Table({{"json", purchase}, {"signature", "S"}}))));
    EXPECT_EQ(paid.ProductId + paid.Id + paid.OrderId + paid.Signature + paid.SessionId,
              "coins1tokenO.1Ssession");
    EXPECT_EQ(paid.Receipt, purchase) << "exactly as in the receipt";
    EXPECT_EQ(paid.Info, purchase);
    EXPECT_EQ(ToText(paid), "ProductId: coins1, Id: token, OrderId: O.1");

    const auto ios = TransactionData::IOS("coins1", "7", ReceiptWith("sealed"));
    EXPECT_EQ(ios.Id + ios.Receipt, "7sealed");
    EXPECT_EQ(ios.Info, ReceiptWith("sealed"));

    // These range from no JSON at all to a payload whose json is a number instead of text. They
    // must end in an empty Id, not in an exception.
    for (const char* broken :
         {"", "moths", "[]", R"({"Payload":"{"})", R"({"Payload":"{\"json\":7}"})"})
        EXPECT_EQ(TransactionData::GooglePlay("coins1", broken).Id, "");
}

TEST(TransactionData, AmazonReceiptIsConverted) {
    // 01:00:10 at GMT+01:00 is 00:00:10 UTC on 2 January, so 86400 + 10 = 86410 seconds. The first
    // 0 is a real date; the later ones mean that the date was refused.
    const struct {
        const char *date, *seconds;
    } cases[] = {{"Thu Jan 1 00:00:00 GMT+00:00 1970", "0"},
                 {"Fri Jan 2 01:00:10 GMT+01:00 1970", "86410"},
                 {"Sat Jan 2 01:00:10 GMT+01:00 1970", "0"},  // it was a Friday
                 {"Fri Jan 32 01:00:10 GMT+01:00 1970", "0"},
                 {"Fri Jan 2 1970", "0"}};
    for (const auto& c : cases) {
        const std::string payload =
            R"({"receiptId":"r","userId":"u","productJson":{"sku":"s","productType":"C"},"receiptJson":{"purchaseDate":")" +
            std::string(c.date) + "\"}}";
        EXPECT_EQ(
            TransactionData::FromAmazon("coins1", "7", ReceiptWith(payload)).Receipt,
            R"({"userData":{"userId":"u"},"receipt":{"receiptId":"r","sku":"s","productType":"C","purchaseDate":)" +
                std::string(c.seconds) + "}}");
    }
}
