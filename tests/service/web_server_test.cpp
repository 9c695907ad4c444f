#include "engine/web/web_request.h"
#include "foundation/files/gzip.h"
#include "service/WebServer.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <thread>
#include <unistd.h>

namespace {
// A server that answers with the length of the request's body.
struct WebServerTest : testing::Test {
    ~WebServerTest() override { WebRequest::CancelAll(); }

    WebAnswer Ask(std::string body, WebHeaders headers, const std::string& path = "") const {
        const WebRequest request(
            {.url = address + path, .body = std::move(body), .headers = std::move(headers)});
        while (!request.IsDone()) std::this_thread::yield();
        return request.Answer();
    }

    WebServer server{[](const ServiceRequest& request) {
                         return ServiceAnswer{.text = std::to_string(request.body.size())};
                     },
                     [](const ServiceRequest& head) { return head.path == "/long"; }};
    const std::string address = server.Start();
};
}  // namespace

// The limit is the same for compressed bodies, for chunked ones and for all others.
TEST_F(WebServerTest, AcceptsBodiesUpToTheSizeLimit) {
    const WebHeaders packed{{"Content-Encoding", "gzip"}}, pieces{{"Transfer-Encoding", "chunked"}};
    for (const auto& [path, longest] :
         {std::pair("/usual", WebServer::maxBodySize), {"/long", WebServer::maxLongBodySize}}) {
        const std::string fits(longest, ' '), tooLong = fits + ' ';
        const std::string whole = std::to_string(fits.size());
        EXPECT_EQ(Ask(Compress(fits), packed, path).body, whole);
        EXPECT_EQ(Ask(Compress(tooLong), packed, path).status, 413);
        EXPECT_EQ(Ask(fits, pieces, path).body, whole);
        EXPECT_EQ(Ask(tooLong, pieces, path).status, 413);
        EXPECT_EQ(Ask(fits, {}, path).body, whole);
        EXPECT_EQ(Ask(tooLong, {}, path).status, 413);
    }
}

TEST_F(WebServerTest, RefusesMoreThan64Connections) {
    const sockaddr_in place{
        .sin_family = AF_INET,
        .sin_port = htons(std::uint16_t(std::stoi(address.substr(address.rfind(':') + 1)))),
        .sin_addr = {htonl(INADDR_LOOPBACK)}};
    constexpr std::string_view question = "GET / HTTP/1.1\r\n\r\n";
    std::vector<int> open;
    for (int i = 0; i < 64; ++i) {
        open.push_back(socket(AF_INET, SOCK_STREAM, 0));
        ASSERT_EQ(connect(open.back(), reinterpret_cast<const sockaddr*>(&place), sizeof place), 0);
        char answer = 0;
        EXPECT_GT(write(open.back(), question.data(), question.size()), 0);
        EXPECT_EQ(read(open.back(), &answer, 1), 1);
    }
    EXPECT_EQ(Ask("one more", {}).status, 0);
    for (const int each : open) close(each);
    WebAnswer answer;
    for (int tries = 0; tries < 1000 && !answer.status; ++tries) answer = Ask("one more", {});
    EXPECT_EQ(answer.body, "8");
}
