#pragma once

#include <functional>
#include <string>

#include "practice/Doors.h"

namespace practice {

struct WebAnswer {
    std::string body;
    const char* type = "application/json";
    const char* status = "200 OK";
};

// Asks for one page and goes. What he sends along is read and not needed: the portal tells everybody the
// same.
class WebVisitor : public Visitor {
public:
    using Pages = std::function<WebAnswer(const std::string& path)>;
    explicit WebVisitor(Pages pages) : pages_(std::move(pages)) {}

    void heard(std::string_view bytes) override;
    double patience() const override { return 10; }

private:
    void answer(const WebAnswer& answer);

    const Pages pages_;
    std::string request_;
};

}  // namespace practice
