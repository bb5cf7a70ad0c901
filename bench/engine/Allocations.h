#pragma once

long allocations();  // since the program began
