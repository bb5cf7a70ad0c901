#include "engine/scene/Node.h"
#include "engine/scene/Stage.h"
#include "util/StringUtil.h"

int main() {
    Stage stage({});
    stage.show(Scene::create());
    stage.step(1);
    return StringUtil::formatNumber(1234567) == "1,234,567" ? 0 : 1;
}
