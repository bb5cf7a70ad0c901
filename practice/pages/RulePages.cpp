/*
 * Holds the rule pages of eight games and hands them to publish one after another. An entry
 * carries its path, its title and its body, the last two in Vietnamese and then English, so a page
 * is complete in itself and shares no state with the others. The texts are plain data: nothing
 * here computes a number from the code of the tables, and a stake, limit or payout that changes
 * there has to be changed here by hand, in both languages.
 */
#include "practice/pages/Pages.h"

namespace practice {

namespace {

// As the practice tables play them.
constexpr Reading rules[]{
    {"/luatchoi/rule/binh_rule.html",
     {"Mậu Binh", "Mau Binh"},
     {R"(<p>Mỗi người nhận 13 lá và xếp thành ba chi: <b>3 lá</b> ở trên, <b>5 lá</b> ở giữa, <b>5 lá</b> ở dưới.
Chi dưới không được yếu hơn chi trên, nếu không là <b>binh lủng</b>. Xếp xong thì nộp bài; bạn có 90 giây.</p>
<h2>So bài</h2>
<p>Từng chi được so với chi cùng hàng của mỗi người chơi khác. Từ mạnh đến yếu:</p>
<table><tr><th>Bài<th>Ví dụ
<tr><td>Thùng phá sảnh<td>5 6 7 8 9 cùng chất
<tr><td>Tứ quý<td>9 9 9 9 K
<tr><td>Cù lũ<td>8 8 8 4 4
<tr><td>Thùng<td>năm lá cùng chất
<tr><td>Sảnh<td>5 6 7 8 9
<tr><td>Xám<td>7 7 7
<tr><td>Thú<td>Q Q 5 5 2
<tr><td>Đôi<td>J J 8
<tr><td>Mậu thầu<td>lá cao nhất
</table>
<h2>Ăn thua</h2>
<ul><li>Thắng một chi: 1 mức cược. Xám ở chi trên, cù lũ ở chi giữa, tứ quý và thùng phá sảnh được thêm.
<li>Thắng cả ba chi: thêm 3 mức cược.
<li>Binh lủng: thua mỗi người 6 mức cược.
<li>Ba sảnh, ba thùng, sáu đôi, đồng màu, sảnh rồng hoặc đồng chất thì thắng ngay mỗi người 6 mức cược.</ul>)",
      R"(<p>You get 13 cards and lay them out in three rows: <b>3 cards</b> in front, <b>5</b> in the middle and
<b>5</b> at the back. No row may be weaker than the one before it, or the hand is <b>foul</b>. Hand in when you are
done; you have 90 seconds.</p>
<h2>What beats what</h2>
<p>Each row is compared with the same row of every other player. From strong to weak:</p>
<table><tr><th>Row<th>For example
<tr><td>Straight flush<td>5 6 7 8 9 of one suit
<tr><td>Four of a kind<td>9 9 9 9 K
<tr><td>Full house<td>8 8 8 4 4
<tr><td>Flush<td>five cards of one suit
<tr><td>Straight<td>5 6 7 8 9
<tr><td>Three of a kind<td>7 7 7
<tr><td>Two pairs<td>Q Q 5 5 2
<tr><td>Pair<td>J J 8
<tr><td>High card<td>the highest card counts
</table>
<h2>What it brings</h2>
<ul><li>A row won: 1 stake. Three of a kind in front, a full house in the middle, four of a kind and a straight flush
bring more.
<li>All three rows won: 3 stakes on top.
<li>A foul hand pays 6 stakes to everybody.
<li>Three straights, three flushes, six pairs, one colour, 2 to ace or one suit win 6 stakes from everybody at
once.</ul>)"}},

    {"/luatchoi/lieng.html",
     {"Liêng", "Lieng"},
     {R"(<p>Mỗi người góp 1 mức cược và nhận 3 lá. Sau đó có <b>một vòng tố</b>: đến lượt bạn thì theo, tố thêm hoặc
úp bỏ. Ai còn lại một mình thì thắng; nếu không thì lật bài.</p>
<h2>Từ mạnh đến yếu</h2>
<table><tr><th>Bài<th>Là gì<th>Ví dụ
<tr><td>Sáp<td>ba lá cùng số<td>6 6 6
<tr><td>Liêng<td>ba lá liền nhau<td>8 9 10
<tr><td>Ảnh<td>ba lá hình<td>J Q Q
<tr><td>Điểm<td>hàng đơn vị của tổng<td>5 + 7 + K là 2 điểm
</table>
<p>Át tính 1 điểm; 10, J, Q, K tính 0. Chín điểm là cao nhất. Bằng nhau thì so lá cao nhất, rồi đến chất: cơ, rô, tép,
bích.</p>)",
      R"(<p>Everybody puts in 1 stake and gets 3 cards. Then there is <b>one round of betting</b>: on your turn you call,
raise or fold. The last one left wins; otherwise the cards are turned up.</p>
<h2>From strong to weak</h2>
<table><tr><th>Hand<th>What it is<th>For example
<tr><td>Sap<td>three of a rank<td>6 6 6
<tr><td>Lieng<td>three in a row<td>8 9 10
<tr><td>Faces<td>three of J, Q, K<td>J Q Q
<tr><td>Points<td>the last digit of the sum<td>5 + 7 + K is 2 points
</table>
<p>An ace counts 1; 10, J, Q and K count nothing. Nine points are the most. Between equals the highest card decides, and
then its suit: hearts, diamonds, clubs, spades.</p>)"}},

    {"/luatchoi/rule/sam_rule.html",
     {"Sâm Lốc", "Sam Loc"},
     {R"(<p>Mỗi người nhận 10 lá. Ai <b>hết bài trước</b> thì thắng. Người có lá nhỏ nhất đánh trước.</p>
<h2>Đánh bài</h2>
<ul><li>Đánh một lá, đôi, ba lá, tứ quý, hoặc sảnh từ ba lá liền nhau.
<li>Chặn bằng bộ cùng loại và lớn hơn. Không so chất; 3 nhỏ nhất, 2 (heo) lớn nhất.
<li>Tứ quý chặn được một con heo.
<li>Không chặn thì bỏ lượt. Khi ai cũng bỏ, người đánh sau cùng được đánh tiếp bộ mới.
<li>Không được để heo lại cuối cùng.</ul>
<h2>Báo Sâm</h2>
<p>Trước khi đánh, ai cũng được hỏi có báo Sâm không. Ai báo thì đánh trước và phải đánh hết mà <b>không bị chặn lần
nào</b>: được thì ăn mỗi người 20 mức cược, bị chặn thì đền mỗi người 20.</p>
<h2>Ăn thua</h2>
<p>Người thua trả 1 mức cược cho mỗi lá còn lại; chưa đánh được lá nào thì trả 15. Sảnh rồng, bốn heo, đồng màu, ba bộ
ba hoặc năm đôi là thắng ngay.</p>)",
      R"(<p>Everybody gets 10 cards. Who is <b>first without cards</b> wins. Whoever has the lowest card begins.</p>
<h2>Playing</h2>
<ul><li>Play one card, a pair, three or four of a rank, or three and more in a row.
<li>Beat it with a higher play of the same kind. Suits don't count; a 3 is the lowest card and a 2 the highest.
<li>Four of a rank beat a single 2.
<li>Pass if you can't or won't. When everybody has passed, who played last leads again.
<li>You can't keep a 2 for last.</ul>
<h2>Calling sam</h2>
<p>Before the first card everybody is asked. Who calls sam begins, and has to play off his hand <b>without being beaten
once</b>: that brings 20 stakes from everybody, or costs 20 to everybody.</p>
<h2>What it costs</h2>
<p>Losers pay 1 stake for each card they hold, or 15 if they haven't played any. Ten in a row, four 2s, one colour,
three threes of a rank or five pairs win at once.</p>)"}},

    {"/luatchoi/rule/xito_rule.html",
     {"Xì Tố", "Xi To"},
     {R"(<p>Chơi với 32 lá, từ 7 đến át. Mỗi người góp 1 mức cược, nhận <b>2 lá</b> và chọn một lá để lật.</p>
<ol><li>Một vòng tố: theo, tố thêm hoặc úp bỏ. Ai có bài lật mạnh nhất thì nói trước.
<li>Mỗi người nhận thêm một lá ngửa, rồi lại một vòng tố, cho đến khi có 5 lá.
<li>Ai còn lại một mình thì thắng; nếu không thì lật lá úp và so bài.</ol>
<h2>Từ mạnh đến yếu</h2>
<table><tr><td>1<td>Thùng phá sảnh<tr><td>2<td>Tứ quý<tr><td>3<td>Cù lũ<tr><td>4<td>Thùng<tr><td>5<td>Sảnh
<tr><td>6<td>Xám<tr><td>7<td>Thú<tr><td>8<td>Đôi<tr><td>9<td>Mậu thầu</table>
<p>Bạn không thể thua một người nhiều hơn số Gold người đó đã đặt.</p>)",
      R"(<p>Played with 32 cards, from 7 to ace. Everybody puts in 1 stake, gets <b>2 cards</b> and chooses one to
show.</p>
<ol><li>A round of betting: call, raise or fold. The strongest open cards begin.
<li>Everybody gets one more open card, and there is another round, until you have 5 cards.
<li>The last one left wins; otherwise the hidden cards are turned up and compared.</ol>
<h2>From strong to weak</h2>
<table><tr><td>1<td>Straight flush<tr><td>2<td>Four of a kind<tr><td>3<td>Full house<tr><td>4<td>Flush
<tr><td>5<td>Straight<tr><td>6<td>Three of a kind<tr><td>7<td>Two pairs<tr><td>8<td>Pair<tr><td>9<td>High card</table>
<p>You never lose more to another player than he has bet himself.</p>)"}},

    {"/luatchoi/rule/tala_rule.html",
     {"Phỏm", "Phom"},
     {R"(<p>Mỗi người nhận 9 lá, người đi đầu 10 lá. Hãy ghép <b>phỏm</b>: ba, bốn lá cùng số, hoặc từ ba lá liền nhau
cùng chất.</p>
<h2>Đến lượt bạn</h2>
<ol><li><b>Ăn</b> lá người trước vừa đánh nếu nó ghép thành phỏm, hoặc <b>bốc</b> một lá.
<li><b>Đánh</b> đi một lá. Lá đã ăn thì phải giữ.</ol>
<p>Người bị ăn trả 1 mức cược cho lá đầu, 2 cho lá thứ hai, 4 cho lá thứ ba hoặc ở vòng cuối.</p>
<h2>Vòng cuối</h2>
<p>Sau lần bốc thứ tư, bạn <b>hạ</b> phỏm và <b>gửi</b> lá lẻ vào phỏm đã hạ của người khác. Điểm là tổng các lá còn lại: át
1, J 11, Q 12, K 13.</p>
<table><tr><th>Kết quả<th>Trả
<tr><td>Ít điểm nhất<td>thắng
<tr><td>Nhì, ba, tư<td>1, 2, 3 mức cược
<tr><td>Móm (không có phỏm)<td>4 mức cược
<tr><td>Có người ù (mọi lá đều vào phỏm)<td>5 mức cược
</table>)",
      R"(<p>Everybody gets 9 cards, the first player 10. Make <b>melds</b>: three or four of a rank, or three and more in
a row in one suit.</p>
<h2>On your turn</h2>
<ol><li><b>Take</b> the card that the player before you has discarded, if it completes a meld, or <b>draw</b> one.
<li><b>Discard</b> one. A card that you took has to stay.</ol>
<p>Whose card is taken pays 1 stake for the first, 2 for the second, and 4 for the third or in the last round.</p>
<h2>The last round</h2>
<p>After your fourth draw you <b>lay down</b> your melds and <b>lay off</b> single cards on those of others. What you
still hold are your points: an ace 1, J 11, Q 12, K 13.</p>
<table><tr><th>Result<th>Pays
<tr><td>Fewest points<td>wins
<tr><td>Second, third, fourth<td>1, 2, 3 stakes
<tr><td>No meld at all<td>4 stakes
<tr><td>Somebody has all cards in melds<td>5 stakes
</table>)"}},

    {"/luatchoi/rule/chan_rule.html",
     {"Chắn", "Chan"},
     {R"(<p>Bộ bài có 100 lá: văn, vạn, sách từ nhị đến cửu, và chi chi; mỗi quân có bốn lá. Mỗi người nhận 19 lá, người
đi đầu 20.</p>
<ul><li><b>Chắn</b>: hai quân giống hệt nhau.
<li><b>Cạ</b>: hai quân cùng số, khác chất.</ul>
<h2>Đến lượt bạn</h2>
<ol><li><b>Ăn</b> quân vừa đánh bằng một quân cùng số của bạn, rồi đánh đi một quân; hoặc <b>bốc</b>.
<li>Quân vừa bốc thì ăn được, hoặc cho qua để người sau ăn.</ol>
<p>Có ba quân giống hệt quân vừa ra thì được <b>chíu</b>, dù chưa đến lượt.</p>
<h2>Ù</h2>
<p>Khi quân vừa bốc làm tròn bài thành mười đôi, trong đó ít nhất <b>sáu chắn</b>, bạn ù. Sau đó bạn <b>xướng</b> những gì bài
có:</p>
<table><tr><th>Cước<th>Điểm
<tr><td>Xuông<td>2
<tr><td>Chì (tự bốc)<td>3
<tr><td>Có chíu<td>3
<tr><td>Tôm: tam vạn, tam sách, thất văn<td>4
<tr><td>Lèo: cửu vạn, bát sách, chi chi<td>5
<tr><td>Thập thành: mười chắn<td>12
</table>)",
      R"(<p>There are 100 cards: three suits from 2 to 9, and the chi chi; each face is there four times. Everybody gets 19,
the first player 20.</p>
<ul><li><b>Chan</b>: two identical cards.
<li><b>Ca</b>: two cards of one number and different suits.</ul>
<h2>On your turn</h2>
<ol><li><b>Take</b> the last discard with a card of the same number and discard another, or <b>draw</b>.
<li>You may take what you have drawn, or pass it on to the next player.</ol>
<p>Who holds the three cards that are identical to the one on the table may call <b>chiu</b> and take it out of turn.</p>
<h2>Winning</h2>
<p>You win when a drawn card completes ten pairs and at least <b>six of them are chan</b>. Then you <b>declare</b> what the
hand has:</p>
<table><tr><th>Declaration<th>Points
<tr><td>Plain<td>2
<tr><td>Own draw<td>3
<tr><td>Chiu<td>3
<tr><td>Tom: van 3, sach 3, ven 7<td>4
<tr><td>Leo: van 9, sach 8, chi chi<td>5
<tr><td>Ten pairs, all chan<td>12
</table>)"}},

    {"/luatchoi/rule/xoso_rule.html",
     {"Xổ số", "Lottery"},
     {R"(<p>Ở phòng tập cứ <b>ba phút</b> quay một lần, mỗi lần 27 giải. Chọn một số có hai chữ số, chọn cách chơi và đặt từ
10 Gold trở lên trước giờ quay.</p>
<table><tr><th>Kiểu cược<th>Trúng khi<th>Được trả
<tr><td>X75<td>hai số cuối của giải đặc biệt<td>75 lần
<tr><td>X3.5<td>hai số cuối của một giải bất kỳ<td>3,5 lần
</table>
<p>Ví dụ: đặt 1.000 Gold vào 27. Giải đặc biệt là 40.527 thì X75 được 75.000 Gold.</p>)",
      R"(<p>In the practice room there is a draw every <b>three minutes</b>, with 27 prizes. Choose a number of two digits
and how to play it, and stake 10 Gold or more before the draw.</p>
<table><tr><th>Bet<th>It wins with<th>It pays
<tr><td>X75<td>the last two digits of the jackpot<td>75 times
<tr><td>X3.5<td>the last two digits of any prize<td>3.5 times
</table>
<p>For example: 1,000 Gold on 27. If the jackpot is 40,527, X75 brings 75,000 Gold.</p>)"}},

    {"/luatchoi/rule/bongda_rule.html",
     {"Bóng đá", "Football"},
     {R"(<p>Chọn một trận đang mở, chọn cửa và đặt Gold. Trận đá xong thì cửa thắng được trả theo tỷ lệ; tiền đặt đã nằm trong
đó. Ở phòng tập cứ hai phút có một trận kết thúc.</p>
<h2>Hai cách đặt</h2>
<ul><li><b>Thắng, hòa, thua</b>: đặt 1.000 Gold vào cửa 2,60 mà đúng thì nhận 2.600 Gold.
<li><b>Có chấp</b>: đội yếu được cộng thêm số bàn chấp trước khi so. Cộng xong mà hòa thì bạn nhận lại tiền đặt.</ul>
<p>Ví dụ: Huế được chấp 0,5 bàn và hòa 1 - 1. Ai đặt Huế thì thắng.</p>)",
      R"(<p>Choose an open match and an outcome, and stake Gold. When the match is over, the right outcome pays at its odds,
which include your stake. In the practice room a match ends every two minutes.</p>
<h2>Two ways to bet</h2>
<ul><li><b>Win, draw, loss</b>: 1,000 Gold at odds of 2.60 bring 2,600 Gold.
<li><b>With a handicap</b>: the weaker team is given goals before the result counts. If it is a draw with them, you get
your stake back.</ul>
<p>For example: Hue is given 0.5 goals and draws 1 - 1. A bet on Hue wins.</p>)"}},
};

}  // namespace

// The paths are fixed points for other pages: the news post about the lucky wheel links to
// /luatchoi/rule/sam_rule.html and /luatchoi/lieng.html. The page for Lieng lies directly under
// /luatchoi/ while the other seven lie under /luatchoi/rule/, so a path can't be derived from the
// name of the game. Some figures repeat what the tables compute: six identical pairs and the
// points 3, 4, 5 and 12 in Chan stand in ChanPlay.cpp as well. The worked examples follow from the
// payouts and must be reckoned again with them: 1,000 Gold at 75 times is 75,000, and 1,000 at
// 2.60 is 2,600.
void enterRulePages(Site& site) {
    // The size of the array comes from its entries, so a new game needs no more than a new entry
    // with a path of its own. The bodies are raw strings, where line breaks and quotes count as
    // text; a closing bracket directly followed by a quote ends the string. List items, table rows
    // and cells are left open, as HTML allows, but the lists and tables around them are closed by
    // hand, and a missing end there would draw the following paragraphs into the list or table.
    for (const Reading& text : rules) publish(site, text);
}

}  // namespace practice
