#pragma once

#include <gtest/gtest.h>

#include <chrono>

#include "support/TestClient.h"
#include "support/portal/TestPortal.h"

// Portal and client take turns until it is so, at most 5 s.
inline testing::AssertionResult soon(TestPortal& portal, TestClient& client,
                                     const std::function<bool()>& isSo) {
    using namespace std::chrono;
    for (const auto start = steady_clock::now(); steady_clock::now() - start < seconds(5);) {
        if (isSo()) return testing::AssertionSuccess();
        portal.portal.serve(5);
        client.stage.step(0.1);
    }
    return testing::AssertionFailure() << "waited in vain";
}
