/*
 * Shows a letter form already set to feedback, so only its text and button are in sight, with a
 * caption above.
 */
#include "gui/mail/FeedbackView.h"

#include "gui/mail/LetterForm.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"

void FeedbackView::init() {
    FeatureScreen::init(CFS("gop_y"));
    setClicks(false);
    const auto form = make<LetterForm>();
    form->loadTypeFeedback();
    form->setPosition(size().width / 2, 0.42f * size().height);
    add(form);
    addLabel(*this, CFS("text_gopy"), {size().width / 2, 550});
}
