// Analytics collectors that answer as the test has set, one frame later.
#pragma once
#include "cloud/requests/fake_web.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/strings.h"

#include <deque>
#include <set>

struct FakeCollectors {
    FakeCollectors() {
        web.answer = [this](const WebCall& call) { return AnswerTo(call); };
    }

    // The requests since the last call: collector, device and content, such as "main me: coat hat"
    // for two records.
    std::string Text() {
        std::string text;
        for (const WebCall& call : std::exchange(web.sent, {})) {
            text += std::string(Split(call.url, '/')[1]) + " " + call.headers.back().second + ":" +
                    Inside(*JsonSerializer::Decode<Json>(*call.body)) + "\n";
            last = call;
        }
        return text;
    }

    FakeWeb web;
    std::deque<WebAnswer> answers;  // once these are used up, everything is accepted
    std::function<void()> whileBusy = [] {};
    WebCall last;

private:
    std::optional<WebAnswer> AnswerTo(const WebCall& call) {
        if (waiting.insert(&call).second) {
            whileBusy();
            return {};
        }
        waiting.erase(&call);
        WebAnswer answer{.status = 200, .body = R"({"rc":0})"};
        if (answers.empty()) return answer;
        answer = std::move(answers.front());
        answers.pop_front();
        return answer;
    }

    static std::string Inside(const Json& body) {
        std::string text;
        if (const Json* const list = body.Find("eventList"))
            for (const Json& record : list->Items()) text += " " + record.Find("eventName")->Text();
        if (const Json* const day = body.Find("eventDate")) {
            text += " " + day->Text() + " " + body.Find("versionName")->Text();
            for (const Json& count : body.Find("eventCounts")->Items())
                text += " " + count.Find("eventName")->Text() + "*" +
                        count.Find("eventCount")->AsText();
        }
        return text;
    }

    std::set<const WebCall*> waiting;
};
