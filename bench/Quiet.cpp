#include <cstdlib>

#include "engine/base/Log.h"

// The figures are what one wants to read. FENDRIX_LOG still says otherwise.
static const bool quiet = [] {
    if (!std::getenv("FENDRIX_LOG")) logs::setLevel(LogLevel::Warning);
    return true;
}();
