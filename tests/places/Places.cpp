/*
 * Turns three macros, set when the tests are compiled, into paths.
 */
#include "places/Places.h"

namespace places {
std::filesystem::path assets() {
    return FENDRIX_ASSETS;
}
std::filesystem::path source() {
    return FENDRIX_SOURCE;
}
std::filesystem::path pagePainter() {
    return FENDRIX_PAGE_PAINTER;
}
}  // namespace places
