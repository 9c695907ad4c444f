// Collectors that answer as a test wants, one frame later.
#pragma once
#include "analytics/upload/UploadRequestRunner.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/strings.h"

#include <deque>

struct FakeCollectors {
    WebTransfer Transfer() {
        return [this](WebCall call, EnumeratorResult<WebAnswer> answer) {
            return Take(std::move(call), answer);
        };
    }

    // What came since the last call: "main me: coat hat" are two records or counts.
    std::string Text() { return std::exchange(text, {}); }

    std::deque<WebAnswer> answers;  // then all are taken
    std::function<void()> whileBusy = [] {};
    WebCall last;

private:
    Routine Take(WebCall call, EnumeratorResult<WebAnswer> answer) {
        Tell(call);
        last = std::move(call);
        whileBusy();
        co_yield NextStep;
        answer.value = {.status = 200, .body = R"({"rc":0})"};
        if (answers.empty()) co_return;
        answer.value = std::move(answers.front());
        answers.pop_front();
    }

    void Tell(const WebCall& call) {
        text += std::string(Split(call.url, '/')[1]) + " " + call.headers.back().second + ":";
        const Json body = *JsonSerializer::Decode<Json>(*call.body);
        if (const Json* const list = body.Find("eventList"))
            for (const Json& record : list->Items()) text += " " + record.Find("eventName")->Text();
        if (const Json* const day = body.Find("eventDate")) {
            text += " " + day->Text() + " " + body.Find("versionName")->Text();
            for (const Json& count : body.Find("eventCounts")->Items())
                text += " " + count.Find("eventName")->Text() + "*" +
                        count.Find("eventCount")->AsText();
        }
        text += "\n";
    }

    std::string text;
};
